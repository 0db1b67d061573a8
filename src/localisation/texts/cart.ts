import { rows } from '../rows';

export const cart = rows({
  coupon: {
    coupon: { en: 'Coupon', fr: 'Le coupon' },
  },
  // Preceded by a number, therefore the leading space.
  review: {
    item: { en: ' item', fr: ' article' },
    items: { en: ' items', fr: ' articles' },
  },
  wishlistCarousel: {
    title: { en: 'My Wishlist', fr: 'Ma liste de souhaits' },
  },
  /** Lines in the Apple Pay sheet. The checkout's order summary uses some of these texts, too. */
  orderSummary: {
    subTotal: { en: 'Subtotal', fr: 'Sous-total' },
    orderDiscount: { en: 'Promotion', fr: 'Promotion' },
    estimatedTaxes: { en: 'Taxes', fr: 'Taxes' },
    estimatedShipping: { en: 'Shipping', fr: 'Livraison' },
    giftCard: { en: 'Gift Card', fr: 'Carte cadeau' },
  },
});
