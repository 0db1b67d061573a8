import { rows } from '../rows';

export const textsOptIn = rows({});
