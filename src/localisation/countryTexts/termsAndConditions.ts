import { rows } from '../rows';

export const termsAndConditions = rows({});
