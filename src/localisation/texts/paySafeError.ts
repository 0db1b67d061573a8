import { rows } from '../rows';

export const paySafeError = rows({});
