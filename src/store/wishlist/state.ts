import { createAction, createSelector } from '@reduxjs/toolkit';

import type { ModalScreenAvailability } from '@/constants/wishlist';
import type { AddFrom, ProductLike, WishlistEntry, WishlistItemRecord } from '@/domain/wishlist';

import { isUnderWay, type WithRequests } from '../requests';
import type { Status } from '../status';

/** What a guest wanted to put on the wishlist when the app asked them to sign in. */
export interface HeldWishlistItem {
  item: ProductLike;
  id: string;
  addFrom: AddFrom;
}

/** A part of the list. */
export interface Pagination {
  currentStartingPoint: number;
  itemsPerPage: number;
}

export interface WishlistState extends WithRequests {
  /** The shop's id of the list. */
  id: string;
  /** What is listed, newest first. Hearts are read from it. */
  itemsInWishlistWithIds: WishlistEntry[];
  /** Taken off the list, but not by the shop yet. */
  beingRemoved: WishlistEntry[];
  /** Cards of the wishlist screen, page after page. */
  items: WishlistItemRecord[];
  /** The page of cards that was asked for last. */
  pagination: Pagination;
  /** The strip under the bag: a read of its own. */
  wishlistCarousel: { status: Status; items: WishlistItemRecord[]; shouldRefresh: boolean };
  itemToAddWhenLoggedIn: HeldWishlistItem | null;
  /** The window that chooses another size of `itemSelected`. */
  editWishlistItemModal: { status?: Status; visible: boolean; sourceScreen: ModalScreenAvailability };
  itemSelected?: WishlistItemRecord;
  /** Made public in this run; the shop is never asked. */
  isPublic: boolean;
  isVisible: boolean;
  isSharePopUPOpen: boolean;
  /** Of the cards. */
  status: Status;
  /** For the customer, in the bag. */
  error: string;
}

export interface WithWishlist {
  wishlist: WishlistState;
}

/** Changes a product's heart count on each page and tile that shows it. When the shop refuses, dispatch the opposite. */
export const heartCounted = createAction<{ productId: string; change: 1 | -1 }>('WishList/heartCounted');

/** By the id of the colour: what is listed of it. */
export const itemsInWishlist = createSelector(
  [({ wishlist }: WithWishlist) => wishlist.itemsInWishlistWithIds],
  (entries) => Object.fromEntries(entries.map(({ displayId, productId }) => [displayId, productId])),
);

/**
 * What is listed under an id: the sku or colour itself, else the first entry of that colour. The exact one comes first,
 * since a colour and sizes of it may both be listed.
 */
export const getWishlistIdsByItemString = (
  entries: readonly WishlistEntry[],
  itemId: string,
): WishlistEntry | undefined =>
  entries.find(({ productId }) => productId === itemId) ?? entries.find(({ displayId }) => displayId === itemId);

export const isHeartFilled = (state: WithWishlist, productId: string): boolean =>
  Object.hasOwn(itemsInWishlist(state), productId);

/** The kind of request under which a product is put on the wishlist, taken off it or changes its size. */
export const heartRequest = (productId: string) => `heart ${productId}`;

/** A change is pending: ignore further taps. */
export const isHeartBusy = ({ wishlist }: WithWishlist, productId: string): boolean =>
  isUnderWay(wishlist, heartRequest(productId));
