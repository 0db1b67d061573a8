export const DEFAULT_WISHLIST_INITIAL_AMOUNT = 0;
/** Cards on a page of the wishlist. */
export const PAGINATION_WISHLIST_CAROUSEL = 10;
/** As many as the strip under the bag holds: the rest is a press away. */
export const MAXIMUM_WISHLIST_CAROUSEL_ITEMS = 20;
