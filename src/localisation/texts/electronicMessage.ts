import { rows } from '../rows';

// The three texts form one paragraph; the second one is bold. The space before the bold text belongs to the
// first or the second text, depending on the brand.
export const electronicMessage = rows({
  electronicMessageDescription: {
    en: 'Yes, I would like to receive commercial electronic messages, including a weekly newsletter and discount notifications & ',
    enTovrin:
      'Yes, I would like to receive commercial electronic messages, including a weekly newsletter and discount notifications &',
    fr: 'Oui, j’aimerais recevoir des messages électroniques commerciaux, dont une infolettre hebdomadaire et des avis de rabais, et ',
  },
  electronicMessageDescription2: {
    en: 'earn 10 points. ',
    enTovrin: ' earn 10 points. ',
    fr: 'accumuler 10 points. ',
  },
  electronicMessageDescription3: {
    en: 'I understand I can unsubscribe at any time.',
    fr: 'Je comprends que je peux me désabonner en tout temps.',
  },
});
