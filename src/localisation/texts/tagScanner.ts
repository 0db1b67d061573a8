import { rows } from '../rows';

export const tagScanner = rows({});
