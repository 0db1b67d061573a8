import { rows } from '../rows';

export const PLP = rows({});
