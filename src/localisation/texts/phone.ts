/*
 * Passes `rows` an empty table, so `phone` defines no texts here.
 */
import { rows } from '../rows';

export const phone = rows({});
