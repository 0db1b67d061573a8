/*
 * Provides what to show in place of an empty list of payments, addresses or orders.
 */
import { rows } from '../rows';

/**
 * `billingAddresses` has a header but no `description`, unlike the other two groups, so code that
 * treats the three alike must cope without one.
 */
export const emptyBody = rows({
  payments: {
    header: { en: 'No Payments Added', fr: 'Aucun mode de paiement ajouté' },
    description: {
      en: 'Tap below to add a payment method',
      fr: 'Tapez ci-dessous pour ajouter un mode de paiement',
      frTovrin: 'Tape ci-dessous pour ajouter un mode de paiement',
    },
  },
  billingAddresses: {
    header: { en: 'No Addresses Added', fr: 'Aucune adresse ajoutée' },
  },
  orders: {
    header: { en: 'No Purchases', fr: 'Aucun achat' },
    description: {
      en: 'Tap the shop button to start browsing',
      fr: 'Tapez sur le bouton Magasiner pour commencer',
      frTovrin: 'Tape sur le bouton Magasiner pour commencer',
    },
  },
});
