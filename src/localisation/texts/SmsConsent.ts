import { contact } from '../contact';
import { rows } from '../rows';

const consentTo = (brand: string) =>
  `By checking this box, you agree to receive recurring automated marketing text messages (e.g. cart reminders) from ${brand} at the cell number used when signing up. Consent is not a condition of any purchase. Reply STOP to cancel.`;

// `attentivePartTwo` and the entries below it form one paragraph with links. Keep the spaces at the ends: they separate
// the parts.
export const SmsConsent = rows({
  attentivePartOne: {
    en: consentTo('Kestrine'),
    enUS: `${consentTo('Kestrine')} `,
    enTovrin: `${consentTo('Tovrin')} `,
    fr: 'En cochant cette case, vous acceptez de recevoir des messages texte promotionnels automatisés récurrents (p. ex. des rappels de panier) de Kestrine au numéro de cellulaire fourni à l’inscription. Votre consentement n’est pas une condition d’achat. Répondez ARRET pour vous désabonner. ',
    frTovrin:
      'En cochant cette case, tu acceptes de recevoir des messages texte promotionnels automatisés récurrents (p. ex. des rappels de panier) de Tovrin au numéro de cellulaire fourni à l’inscription. Ton consentement n’est pas une condition d’achat. Réponds ARRET pour te désabonner. ',
  },
  readMore: { en: 'Read More', fr: 'En savoir plus.' },
  readLess: { en: 'Read Less', fr: 'Voir moins', frTovrin: 'En lire Moins' },
  attentivePartTwo: {
    en: 'Reply HELP for help. Msg frequency varies. Std Msg & data rates may apply. View ',
    enUS: 'Reply HELP for help. Message frequency varies. Message and data rates may apply. View ',
    fr: 'Répondez AIDE pour obtenir de l’aide. Consultez ',
    frTovrin: 'Réponds AIDE pour obtenir de l’aide. Consultez ',
  },
  terms: {
    text: { en: 'Terms', fr: 'les conditions' },
    url: {
      en: contact.smsTermsCanada,
      enUS: contact.smsTermsUnitedStates,
      fr: contact.smsTermsFrench,
    },
  },
  and: { en: ' & ', fr: ' et ' },
  privacy: {
    text: { en: 'Privacy.', fr: 'la déclaration de confidentialité.' },
    url: {
      en: `${contact.siteKestrine}/ca/kst-privacy-policy.html`,
      enUS: contact.smsPrivacyUnitedStates,
      fr: `${contact.siteKestrine}/fr-ca/tov-privacy-policy.html`,
      enTovrin: `${contact.siteTovrin}/ca/tov-privacy-policy.html`,
      enUSTovrin: contact.smsPrivacyUnitedStates,
      frTovrin: `${contact.siteTovrin}/fr-ca/tov-privacy-policy.html`,
    },
  },
  // Empty in the United States, where the paragraph ends with the link to the privacy policy.
  contact: {
    text: {
      en: ` Contact Kestrine Clothing at ${contact.makerTown} + `,
      enUS: '',
      fr: ` Contactez Kestrine à ${contact.makerTown} + `,
      enTovrin: ` Contact Tovrin at ${contact.makerStreet}, ${contact.makerTown} + `,
      enUSTovrin: '',
      frTovrin: ` Contactez Tovrin à ${contact.makerStreet}, ${contact.makerTown} + `,
    },
    email: {
      en: contact.emailKestrine,
      enUS: '',
      fr: contact.emailKestrine,
      enTovrin: contact.emailTovrin,
      enUSTovrin: '',
      frTovrin: contact.emailTovrin,
    },
  },
});
