import { rows } from '../rows';

export const syte = rows({});
