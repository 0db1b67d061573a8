import { rows } from '../rows';

export const forceAppUpdate = rows({});
