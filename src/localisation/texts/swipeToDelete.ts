/*
 * Holds the English and French texts for confirming the removal of a payment; `message` also has a
 * Tovrin form because its French addresses the customer.
 */
import { rows } from '../rows';

export const swipeToDelete = rows({
  payment: {
    title: { en: 'Remove Payment', fr: 'Supprimer ce mode de paiement' },
    message: {
      en: 'This payment will be removed from your account',
      fr: 'Ce mode de paiement sera supprimé de votre compte',
      frTovrin: 'Ce mode de paiement sera supprimé de ton compte',
    },
  },
  remove: { en: 'Remove', fr: 'Supprimer' },
  cancel: { en: 'Cancel', fr: 'Annuler' },
});
