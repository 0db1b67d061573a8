import { rows } from '../rows';

export const electronicMessage = rows({});
