import { rows } from '../rows';

export const homeCMS = rows({
  // Preceded by the number of colours.
  color: { en: 'colors', fr: 'couleurs' },
});
