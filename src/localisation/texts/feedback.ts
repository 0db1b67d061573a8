import { rows } from '../rows';

export const feedback = rows({});
