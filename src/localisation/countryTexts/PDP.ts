import { rows } from '../rows';

export const PDP = rows({
  // Followed by the date of the list price. Shown in the United States only.
  toolTipText: { en: 'Price as of', fr: null },
});
