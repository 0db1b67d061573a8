import { createAction, createSelector } from '@reduxjs/toolkit';

import type { ModalScreenAvailability } from '@/constants/wishlist';
import type { AddFrom, ProductLike, WishlistEntry, WishlistItemRecord } from '@/domain/wishlist';

import { hasPendingRequest, type WithRequests } from '../requests';
import type { Status } from '../status';

/** The product that a guest wanted to add to the wishlist before the app required a sign-in. */
export interface PendingWishlistItem {
  item: ProductLike;
  id: string;
  addFrom: AddFrom;
}

/** A range of the wishlist's cards. */
export interface Pagination {
  currentStartingPoint: number;
  itemsPerPage: number;
}

export interface WishlistState extends WithRequests {
  /** The wishlist's id at the shop. */
  id: string;
  /** The wishlist's entries, newest first. They determine which hearts are filled. */
  itemsInWishlistWithIds: WishlistEntry[];
  /** Entries whose removal the shop hasn't confirmed yet. */
  beingRemoved: WishlistEntry[];
  /** Product cards on the wishlist screen, from all loaded pages. */
  items: WishlistItemRecord[];
  /** The page of cards requested last. */
  pagination: Pagination;
  /** The carousel below the bag. It loads its products separately. */
  wishlistCarousel: { status: Status; items: WishlistItemRecord[]; shouldRefresh: boolean };
  itemToAddWhenLoggedIn: PendingWishlistItem | null;
  /** The window for choosing a size when `itemSelected` is moved to the bag. */
  editWishlistItemModal: { status?: Status; visible: boolean; sourceScreen: ModalScreenAvailability };
  itemSelected?: WishlistItemRecord;
  /**
   * Whether the wishlist was made public since the app's start or the last sign-out. The shop isn't asked for this
   * state.
   */
  isPublic: boolean;
  isVisible: boolean;
  isSharePopUPOpen: boolean;
  /** Request status of the cards on the wishlist screen. */
  status: Status;
  /** Error message for the customer. `CartToasts` shows and clears it. */
  error: string;
}

export interface WithWishlist {
  wishlist: WishlistState;
}

/** Changes a product's heart count wherever it is shown. If the request fails, dispatch the opposite change. */
export const heartCounted = createAction<{ productId: string; change: 1 | -1 }>('WishList/heartCounted');

/**
 * Maps the colour id of each entry to the id that the wishlist contains: a sku, or the same colour id if no size was
 * chosen.
 */
export const itemsInWishlist = createSelector(
  [({ wishlist }: WithWishlist) => wishlist.itemsInWishlistWithIds],
  (entries) => Object.fromEntries(entries.map(({ displayId, productId }) => [displayId, productId])),
);

/**
 * Finds the entry with this sku or colour id. If the wishlist contains only sizes of the colour, returns the first of
 * these sizes.
 */
export const getWishlistIdsByItemString = (
  entries: readonly WishlistEntry[],
  itemId: string,
): WishlistEntry | undefined =>
  entries.find(({ productId }) => productId === itemId) ?? entries.find(({ displayId }) => displayId === itemId);

export const isHeartFilled = (state: WithWishlist, productId: string): boolean =>
  Object.hasOwn(itemsInWishlist(state), productId);

/** Request kind for adding a product to the wishlist, removing it or changing its size. */
export const heartRequest = (productId: string) => `heart ${productId}`;

/** Whether a change of this product's heart is pending. If so, ignore taps on the heart. */
export const isHeartBusy = ({ wishlist }: WithWishlist, productId: string): boolean =>
  hasPendingRequest(wishlist, heartRequest(productId));
