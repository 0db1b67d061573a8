import { rows } from '../rows';

// The three texts form one paragraph; the second text is bold. Keep the spaces at the ends: they separate the texts.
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
