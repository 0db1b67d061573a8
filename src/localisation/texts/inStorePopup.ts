/*
 * Tells a customer who joined the loyalty program in a store that the account already exists, and
 * that the email they received leads to confirming it and choosing an online password.
 */
import { rows } from '../rows';

export const inStorePopup = rows({
  title: { en: 'Hello there!', fr: 'Bonjour!', frTovrin: 'ALLÔ!' },
  description: {
    en: 'You already created a loyalty account in store. Please check your email to confirm it and create an online password.',
    fr: 'Vous avez déjà créé un compte de fidélité en magasin. Consultez vos courriels pour le confirmer et créer un mot de passe en ligne.',
    frTovrin:
      'Tu as déjà créé un compte de fidélité en magasin. Va voir tes courriels pour le confirmer et créer un mot de passe en ligne.',
  },
});
