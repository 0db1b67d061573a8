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
/** Lists another size of a product in place of the one that is listed. */
export const updateWishlistItem = (_swap: { idToRemove: string; idToAdd: string }) => async () => {};
export const addToWishListAfterLogin = (_held: HeldWishlistItem) => async () => {};
export const resetItems = () => () => {};

/** A line of the bag on its way to the wishlist. */
export interface MovedCartItem {
  /** The line's own id: it leaves the bag once the wishlist has the product. */
  item_id: string;
  /** The sku. */
  productId: string;
  name?: string;
  brand?: string;
  c_refinementColor?: string;
  price?: number;
  c_className?: string;
  c_subClassName?: string;
  c_departmentName?: string;
  c_variationGroupId?: string;
}
export const moveCartItemToWishlist = (_cartItem: MovedCartItem) => async () => {};
