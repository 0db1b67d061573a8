import { rows } from '../rows';

export const generalErrors = rows({});
