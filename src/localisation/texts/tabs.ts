import { rows } from '../rows';

export const tabs = rows({});
