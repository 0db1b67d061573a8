import { rows } from '../rows';

export const profile = rows({});
