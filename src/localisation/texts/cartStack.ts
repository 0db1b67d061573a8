import { rows } from '../rows';

export const cartStack = rows({});
