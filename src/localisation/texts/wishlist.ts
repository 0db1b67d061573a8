/*
 * Holds the wishlist texts: the list itself, its empty and failed states, making it public, and
 * choosing a size before a product goes to the bag.
 */
import { rows } from '../rows';

/**
 * The same row is used in `selectSizePopup` and `carouselEditItemModal`, so a change here alters
 * both buttons. If one of them needs its own wording, give it a separate row.
 */
const moveToBag = { en: 'Move to bag', fr: 'Ajouter au sac' };

/**
 * `notRead` is for a list that could not be loaded, `emptyWishlist` for a list without products.
 * They must not be swapped, or customers whose list failed to load would be told that they have
 * saved nothing.
 */
export const wishlist = rows({
  /** Screen reader label of heart buttons. */
  heart: { en: 'Wishlist', fr: 'Liste de souhaits' },
  listFooterButtonText: { en: 'View All', fr: 'Tout voir' },
  notRead: {
    en: 'We couldn’t load your wishlist',
    fr: 'Nous n’avons pas pu charger votre liste de souhaits',
    frTovrin: 'Nous n’avons pas pu charger ta liste de souhaits',
  },
  /** Sent in analytics events for products without a price. */
  priceNotFound: { en: 'price not found', fr: 'Prix non trouvé' },
  emptyWishlist: {
    title: {
      en: 'Wishlist is empty! ',
      fr: 'Votre liste de souhaits est vide! ',
      frTovrin: 'Ta liste de souhaits est vide! ',
    },
    description: {
      en: 'Double tap product images or tap the heart icon while shopping to add products to your wishlist.',
      fr: 'En magasinant, tapez deux fois sur l’image d’un produit ou tapez sur le cœur pour l’ajouter à votre liste de souhaits.',
      frTovrin:
        'En magasinant, tape deux fois sur l’image d’un produit ou tape sur le cœur pour l’ajouter à ta liste de souhaits.',
    },
  },
  publicModal: {
    description: {
      en: 'Your wishlist is currently set to PRIVATE. Switch to PUBLIC in order to share it with others.',
      fr: 'Votre liste de souhaits est actuellement PRIVÉE. Rendez-la PUBLIQUE pour pouvoir la partager.',
      frTovrin: 'Ta liste de souhaits est actuellement PRIVÉE. Rends-la PUBLIQUE pour pouvoir la partager.',
    },
    button: { en: 'MAKE IT PUBLIC', fr: 'LA RENDRE PUBLIQUE' },
  },
  selectSizePopup: {
    title: {
      en: 'Select a size to move this item to your bag.',
      fr: 'Sélectionnez une taille pour ajouter cet article à votre sac.',
      frTovrin: 'Sélectionne une taille pour ajouter cet article à ton sac.',
    },
    cancel: { en: 'Cancel', fr: 'Annuler' },
    moveToBag,
  },
  carouselEditItemModal: {
    selectSizeCtaLabel: {
      en: 'Select size',
      fr: 'Sélectionnez une taille',
      frTovrin: 'Sélectionne une taille',
    },
    moveToBag,
  },
});
