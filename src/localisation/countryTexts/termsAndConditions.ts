import { rows } from '../rows';
import { termsAndConditions as consent } from '../texts/termsAndConditions';

// The link in the chat form's consent text.
export const termsAndConditions = rows({
  privacy: {
    chatBotText: { en: 'Privacy Policy', fr: 'politique de confidentialité' },
    url: consent.privacy.url,
  },
});
