import { rows } from '../rows';

export const PDP = rows({});
