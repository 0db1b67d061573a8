import { rows } from '../rows';

export const wishlist = rows({});
