export const DEFAULT_WISHLIST_INITIAL_AMOUNT = 0;
/** Cards on a page of the wishlist. */
export const PAGINATION_WISHLIST_CAROUSEL = 10;
/** As many as the strip under the bag holds: the rest is a press away. */
export const MAXIMUM_WISHLIST_CAROUSEL_ITEMS = 20;

/** Where the window opens that chooses another size of a listed product. */
export const ModalScreenAvailability = { WISHLIST: 'WISHLIST', CART: 'CART' } as const;
export type ModalScreenAvailability = keyof typeof ModalScreenAvailability;
