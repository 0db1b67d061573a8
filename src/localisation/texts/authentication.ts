import { rows } from '../rows';

export const authentication = rows({});
