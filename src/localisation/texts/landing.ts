import { rows } from '../rows';

export const landing = rows({});
