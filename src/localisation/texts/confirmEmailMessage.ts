import { rows } from '../rows';

export const confirmEmailMessage = rows({});
