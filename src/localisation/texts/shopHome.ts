/*
 * Pairs a categories label with page paths that carry no host or leading slash and vary by region.
 */
import { rows } from '../rows';

export const shopHome = rows({
  faqUrl: { en: 'ca/community/apps-faq', enUS: 'us/community/apps-faq', fr: 'fr-ca/community/apps-faq' },
  privacyUrl: {
    en: 'ca/community/privacy-policy',
    enUS: 'us/community/privacy-policy',
    fr: 'fr-ca/community/privacy-policy',
  },
  categories: { en: 'Categories', fr: 'Catégories' },
});
