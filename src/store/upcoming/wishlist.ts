import type { AddFrom, ProductLike } from '@/domain/wishlist';

import type { HeldWishlistItem } from '../wishlist';

/** Reads what the customer has on the wishlist. Until the wishlist is built nobody has anything there. */
export const fetchWishlist = () => async () => {};

interface NewEntry {
  item: ProductLike;
  /** What is listed: a sku, or the colour without a chosen size. */
  id: string;
  addFrom: AddFrom;
  /** The colour whose heart is pressed, on the product page. */
  productId?: string;
}

export const addWishlistItem = (_entry: NewEntry) => async () => {};
export const removeWishlistItem =
  /** The id is that of the colour whose heart is pressed. */
  (_entry: { product: ProductLike; id: string; noHeartCount?: boolean }) => async () => {};
export const addToWishListAfterLogin = (_held: HeldWishlistItem) => async () => {};
export const resetItems = () => () => {};
