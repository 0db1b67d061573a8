import { rows } from '../rows';

export const homeCMS = rows({});
