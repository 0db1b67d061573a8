import { rows } from '../rows';

export const cart = rows({});
