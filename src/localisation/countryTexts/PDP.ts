import { rows } from '../rows';

export const PDP = rows({
  // Followed by the date of the list price, which only builds for the United States show.
  toolTipText: { en: 'Price as of', fr: null },
});
