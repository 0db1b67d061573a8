import { rows } from '../rows';

export const confirmEmailMessage = rows({
  title: {
    en: 'One Last Step!',
    enTovrin: 'ONE LAST STEP!',
    fr: 'Une dernière étape!',
    frTovrin: 'UNE DERNIÈRE ÉTAPE!',
  },
  description: {
    en: "To complete your registration, you'll have to confirm your email address. You should receive an email in the next few minutes with the confirmation link.",
    fr: 'Pour terminer votre inscription, il vous reste à confirmer votre adresse courriel. Vous devriez recevoir le lien de confirmation par courriel d’ici quelques minutes.',
    frTovrin:
      'Pour terminer ton inscription, il te reste à confirmer ton adresse courriel. Tu devrais recevoir le lien de confirmation par courriel d’ici quelques minutes.',
  },
  actionTitle: {
    en: 'Back to Home Page',
    enTovrin: 'BACK TO HOME PAGE',
    fr: 'Retour à la page d’accueil',
    frTovrin: 'RETOUR À LA PAGE D’ACCUEIL',
  },
});
