import { rows } from '../rows';

export const search = rows({});
