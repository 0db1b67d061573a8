import { storePage } from '../contact';
import { rows } from '../rows';

// The link inside the consent of the chat form.
export const termsAndConditions = rows({
  privacy: {
    chatBotText: { en: 'Privacy Policy', fr: 'politique de confidentialité' },
    url: storePage('kst-privacy-policy.html', 'kst-privacy-policy.html', 'politique-confidentialite/'),
  },
});
