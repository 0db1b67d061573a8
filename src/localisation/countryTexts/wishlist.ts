import { rows } from '../rows';

export const wishlist = rows({
  title: { en: 'Your Wishlist', fr: 'Votre liste de souhaits', frTovrin: 'Ta liste de souhaits' },
  menuProfile: { en: 'Wishlist', fr: 'Liste de souhaits' },
  // Preceded by the number of items, therefore the leading space.
  item: { en: ' item', fr: ' article' },
  items: { en: ' items', fr: ' articles' },
  sizeNotSelected: { en: 'Size not selected', fr: 'Taille non sélectionnée' },
  // Shown if the shop no longer has the product.
  productOffline: { en: 'Product not available', fr: 'Produit non disponible' },
  outOfStock: { en: 'out of stock', fr: 'épuisé' },
  actionButtons: {
    moveToBag: { en: 'Move to bag', fr: 'Ajouter au sac' },
    remove: { en: 'Remove', fr: 'Retirer' },
  },
  deleteAction: {
    title: { en: 'Delete this product', fr: 'Supprimer cet article' },
    content: {
      en: 'This product will be removed from your wishlist',
      fr: 'Cet article sera retiré de votre liste de souhaits',
      frTovrin: 'Cet article sera retiré de ta liste de souhaits',
    },
    remove: { en: 'Remove', fr: 'Retirer' },
    cancel: { en: 'Cancel', fr: 'Annuler' },
  },
});
