import { rows } from '../rows';

export const emptyBody = rows({});
