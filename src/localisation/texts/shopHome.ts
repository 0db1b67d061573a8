import { rows } from '../rows';

export const shopHome = rows({});
