import { rows } from '../rows';

export const toasts = rows({});
