/*
 * Holds the title and description of a message asking the reader to confirm an email address.
 */
import { rows } from '../rows';

/**
 * In `description`, `frTovrin` differs in meaning as well as tone: it speaks of transferring a
 * loyalty account, where `fr` speaks of finishing a sign-up. Keep that difference when editing one
 * from the other.
 */
export const migratedEmailMessage = rows({
  title: {
    en: 'Check Your Inbox!',
    fr: 'Vérifiez votre boîte de réception!',
    frTovrin: 'VÉRIFIE TA BOITE DE RÉCEPTION!',
  },
  description: {
    en: "You're almost part of our Halcyra. To finish signing up, just confirm your email address and perform a final step!",
    fr: 'Vous faites presque partie de notre Halcyra. Pour finaliser votre inscription, confirmez simplement votre adresse courriel et effectuez une dernière étape!',
    frTovrin:
      'Tu fais presque partie de notre Halcyra. Pour finaliser le transfert de ton compte de fidélité, confirme simplement ton adresse courriel et effectue une dernière étape!',
  },
});
