import { rows } from '../rows';

export const product = rows({});
