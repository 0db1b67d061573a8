import { rows } from '../rows';
import { termsAndConditions as consent } from '../texts/termsAndConditions';

// The link inside the consent of the chat form.
export const termsAndConditions = rows({
  privacy: {
    chatBotText: { en: 'Privacy Policy', fr: 'politique de confidentialité' },
    url: consent.privacy.url,
  },
});
