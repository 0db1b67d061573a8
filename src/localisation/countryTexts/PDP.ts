import { rows } from '../rows';

export const PDP = rows({
  // Stands before the date of the list price, which only United States builds show.
  toolTipText: { en: 'Price as of', fr: null },
});
