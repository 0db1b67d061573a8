export const DEFAULT_WISHLIST_INITIAL_AMOUNT = 0;
/** Cards on the first page of the wishlist. */
export const PAGINATION_WISHLIST_CAROUSEL = 10;
/** Cards on each further page. */
export const PAGINATION_AMOUNT_WISHLIST = 10;

/** The strip under the bag asks for so many products, and from so many on it offers the whole list. */
export const PAGINATION_AMOUNT_WISHLIST_CAROUSEL = 20;
/** As many as the strip holds. */
export const MAXIMUM_WISHLIST_CAROUSEL_ITEMS = 20;
export const INITIAL_INDEX = 0;
/** In widths of the strip, for a list that loads more at its end. This one has come whole. */
export const END_REACHED_THRESHOLD_WISHLIST_CAROUSEL = 0.1;

/** Where the window opens that chooses another size of a listed product. */
export const ModalScreenAvailability = { WISHLIST: 'WISHLIST', CART: 'CART' } as const;
export type ModalScreenAvailability = keyof typeof ModalScreenAvailability;
