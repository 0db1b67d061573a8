import { rows } from '../rows';

export const storeLocator = rows({});
