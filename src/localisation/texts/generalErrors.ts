/*
 * Provides a general error message for failures without a more specific text.
 */
import { rows } from '../rows';

export const generalErrors = rows({
  default: { en: 'An error occurred', fr: 'Une erreur s’est produite' },
});
