import { rows } from '../rows';

export const global = rows({});
