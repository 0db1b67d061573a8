import { rows } from '../rows';

export const PLP = rows({
  filter: {
    header: { en: 'Filters', fr: 'Filtres' },
    // "VIEW 12 ITEMS": the texts contain the spaces around the number.
    view: { en: 'VIEW ', fr: 'VOIR ', frTovrin: 'VUES ' },
    items: { en: ' ITEMS', fr: ' ARTICLES', frTovrin: ' ÉLÉMENTS' },
    clearFilter: { en: 'CLEAR ALL FILTERS', fr: 'EFFACER TOUS LES FILTRES' },
    inactiveButton: { en: 'SELECT OPTIONS', fr: 'CHOISIR DES OPTIONS' },
    viewSizeGuide: { en: 'SIZE CHART', enTovrin: 'Size Chart', fr: 'Le guide des tailles' },
    sortBy: {
      bestseller: { en: 'Bestsellers', fr: 'Meilleures Ventes' },
      newest: { en: 'Newly Added', fr: 'Nouveautés' },
      cheap: { en: 'Price: Low to High', fr: 'Prix: ordre croissant' },
      price: { en: 'Price: High to Low', fr: 'Prix: ordre décroissant' },
      mostLiked: { en: 'Most Liked', fr: 'Vos Préférés' },
    },
  },
  loadMoreProducts: { en: 'Loading more products...', fr: 'Chargement d’autres produits...' },
  // Singular. The heading adds an "s" for the plural.
  product: { en: 'product', fr: 'produit' },
  backdropNotification: {
    header: {
      en: 'SAVE TO YOUR WISHLIST',
      fr: 'AJOUTEZ À VOTRE LISTE DE SOUHAITS',
      frTovrin: 'AJOUTE À TA LISTE DE SOUHAITS',
    },
    body: {
      en: 'Double tap on an image to add it automatically to your wishlist',
      fr: 'Tapez deux fois sur une image pour l’ajouter automatiquement à votre liste de souhaits',
      frTovrin: 'Tape deux fois sur une image pour l’ajouter automatiquement à ta liste de souhaits',
    },
    actionButton: { en: 'GOT IT', fr: 'COMPRIS' },
  },
});
