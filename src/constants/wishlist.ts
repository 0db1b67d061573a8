export const DEFAULT_WISHLIST_INITIAL_AMOUNT = 0;
/** Number of products on the first page of the wishlist. */
export const PAGINATION_WISHLIST_CAROUSEL = 10;
/** Number of products on each further page. */
export const PAGINATION_AMOUNT_WISHLIST = 10;

/** If the carousel below the bag has at least this many products, it shows a link to the whole wishlist. */
export const PAGINATION_AMOUNT_WISHLIST_CAROUSEL = 20;
/** Number of products that the carousel requests and shows at most. */
export const MAXIMUM_WISHLIST_CAROUSEL_ITEMS = 20;
export const INITIAL_INDEX = 0;
/** Unused: the carousel loads all of its products at once. */
export const END_REACHED_THRESHOLD_WISHLIST_CAROUSEL = 0.1;

/** The screen that opens the sheet for changing a product's size. */
export const ModalScreenAvailability = { WISHLIST: 'WISHLIST', CART: 'CART' } as const;
export type ModalScreenAvailability = keyof typeof ModalScreenAvailability;
