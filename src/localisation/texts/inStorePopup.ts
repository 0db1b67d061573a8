import { rows } from '../rows';

export const inStorePopup = rows({});
