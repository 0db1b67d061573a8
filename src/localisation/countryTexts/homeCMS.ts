import { rows } from '../rows';

export const homeCMS = rows({
  // Follows the number of colours.
  color: { en: 'colors', fr: 'couleurs' },
});
