import { rows } from '../rows';

export const forms = rows({});
