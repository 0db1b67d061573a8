/*
 * Labels an email address and a phone number in English and French.
 */
import { rows } from '../rows';

export const textsOptIn = rows({
  Email: { en: 'Email', fr: 'Courriel' },
  Phone: { en: 'Phone Number', fr: 'N° de téléphone' },
});
