import { rows } from '../rows';

// Not called "global": the browser's bundle could not be built.
export const globalTexts = rows({});
