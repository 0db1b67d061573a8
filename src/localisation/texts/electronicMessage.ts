import { rows } from '../rows';

// One paragraph, its middle in bold. The blank before the middle stands on either side of it.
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
