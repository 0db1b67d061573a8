import { rows } from '../rows';

export const checkout = rows({});
