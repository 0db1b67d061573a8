import { storePage } from '../contact';
import { rows } from '../rows';

// Parts of one paragraph with two links. Keep the spaces at the ends: they separate the parts.
export const termsAndConditions = rows({
  termsAndConditionsPart1: {
    en: 'By checking this box, you certify that you are 14 years or older and that you are acknowledging and agreeing to the ',
    enTovrin:
      'By checking this box, you will certify that you are 14 years or older and that you are acknowledging and agreeing to the ',
    fr: 'En cochant cette case, vous certifiez avoir 14 ans ou plus et vous reconnaissez et acceptez les ',
    frTovrin: 'En cochant cette case, tu certifies avoir 14 ans ou plus et tu reconnais et acceptes les ',
  },
  terms: {
    text: { en: 'Terms & Conditions', fr: 'modalités' },
    url: storePage('kst-terms-condition.html'),
  },
  termsAndConditionsPart2: {
    en: ' of the Loyalty Program & ',
    enTovrin: ' of the Loyalty Program. ',
    fr: ' du programme de fidélité et la ',
  },
  privacy: {
    text: {
      en: 'Privacy Policy',
      fr: 'Politique de confidentialité',
      frTovrin: 'Politique de Vie privée',
    },
    // The page has the same name for both brands.
    url: storePage('kst-privacy-policy.html', 'kst-privacy-policy.html', 'politique-confidentialite/'),
  },
  termsAndConditionsPart4: { en: ' of the website.', fr: ' du site Web.', frTovrin: ' sur le site Web.' },
  termsAndConditionsShort: {
    en: 'By checking this box, you agree to receive communications from Kestrine & Tovrin by email. ',
    fr: 'En cochant cette case, vous acceptez de recevoir des communications de Kestrine & Tovrin par courriel. ',
    frTovrin: 'En cochant cette case, tu acceptes de recevoir des communications de Kestrine & Tovrin par courriel. ',
  },
  errorText: {
    en: 'Please check this box if you would like to continue.',
    fr: 'Veuillez cocher cette case si vous souhaitez continuer.',
    frTovrin: 'Coche cette case si tu souhaites continuer',
  },
});
