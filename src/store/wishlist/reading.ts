import { createAsyncThunk } from '@reduxjs/toolkit';

import {
  DEFAULT_WISHLIST_INITIAL_AMOUNT,
  MAXIMUM_WISHLIST_CAROUSEL_ITEMS,
  PAGINATION_WISHLIST_CAROUSEL,
} from '@/constants/wishlist';
import type { WishlistItemRecord } from '@/domain/wishlist';
import { NavigationService } from '@/routing/NavigationService';
import { logged } from '@/services/logged';
import { getWishlistCarousel, getWishlistItems } from '@/services/wishlist/cards';
import {
  getPublicUrl as buildPublicUrl,
  getWishlist,
  updateWishlistProperty as changeWishlist,
  type Wishlist,
} from '@/services/wishlist/productLists';

import type { AppThunk, ThunkTypes } from '..';
import { customerOf } from '../profile/currentCustomer';
import { isNewestRequest } from '../requests';
import type { Pagination } from './state';

export const FIRST_PAGE: Pagination = {
  currentStartingPoint: DEFAULT_WISHLIST_INITIAL_AMOUNT,
  itemsPerPage: PAGINATION_WISHLIST_CAROUSEL,
};

/** Category and message of the log entry for a failed request. */
type LogLine = readonly [category: string, text: string];
const NOT_READ: LogLine = ['WishListSlice.fetchWishlist', 'Error fetching wishlist from the server'];

export const readWishlist = createAsyncThunk<Wishlist, LogLine, ThunkTypes>(
  'WishList/fetchWishlist',
  (failure, { getState, requestId }) =>
    logged(
      ...failure,
      () => getWishlist(customerOf(getState())),
      () => isNewestRequest(getState().wishlist, requestId),
    ),
);

type Reading = ReturnType<ReturnType<typeof readWishlist>>;
let newestRead: Reading;

/**
 * Loads the wishlist's entries. If a newer call replaces this one, waits for the newer response. Resolves with false on
 * failure.
 */
export const fetchWishlist =
  (failure = NOT_READ): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    newestRead = dispatch(readWishlist(failure));
    for (;;) {
      const read: Reading = newestRead;
      const outcome = await read;
      if (read === newestRead) return readWishlist.fulfilled.match(outcome);
    }
  };

/**
 * Loads the missing product cards up to the end of the current page. After a removal, this includes the product that
 * moves up from the next page.
 */
export const fetchWishlistItems = createAsyncThunk<WishlistItemRecord[], void, ThunkTypes>(
  'WishList/fetchWishlistItems',
  (_nothing, { getState }) =>
    logged('getWishlistItems', 'Error getting wishlist items', () => {
      const { itemsInWishlistWithIds, items, pagination } = getState().wishlist;
      const known = new Set(items.map(({ id }) => id));
      const wanted = itemsInWishlistWithIds.slice(0, pagination.currentStartingPoint + pagination.itemsPerPage);
      return getWishlistItems(wanted.filter(({ productId }) => !known.has(productId)));
    }),
);

/** Loads the wishlist, then its current page of cards. Never rejects; resolves with false if a request fails. */
export const fetchWishlistScreen = createAsyncThunk<boolean, void, ThunkTypes>(
  'WishList/fetchWishlistScreen',
  async (_nothing, { dispatch, getState }) => {
    const isRead = await dispatch(fetchWishlist());
    // If the reload fails, show the products of the wishlist that was loaded before.
    if (!isRead && !getState().wishlist.itemsInWishlistWithIds.length) return false;
    const cards = await dispatch(fetchWishlistItems());
    return isRead && fetchWishlistItems.fulfilled.match(cards);
  },
);

/**
 * Loads the newest entries for the carousel below the bag. On failure, `isHere` states whether the customer is still on
 * the same screen and should see an error.
 */
export const fetchWishlistCarousel = createAsyncThunk<
  WishlistItemRecord[],
  void,
  ThunkTypes & { rejectValue: { isHere: boolean } }
>('WishList/fetchWishlistCarousel', (_nothing, { dispatch, getState, rejectWithValue }) => {
  const isHere = NavigationService.sameScreen();
  return logged('WishListSlice.fetchWishlistCarousel', 'Error fetching wishlist carousel from the server', async () => {
    const customerId = customerOf(getState());
    const cards = await getWishlistCarousel(customerId, MAXIMUM_WISHLIST_CAROUSEL_ITEMS, getState().productBadges);
    const { wishlist, userProfile } = getState();
    const listed = new Set(wishlist.itemsInWishlistWithIds.map(({ productId }) => productId));
    // If another device has added products, reload the wishlist, so that their hearts are filled.
    const isNew = cards.some(({ id = '' }) => !listed.has(id));
    if (isNew && userProfile.customerID === customerId) void dispatch(fetchWishlist());
    return cards;
  }).catch(() => rejectWithValue({ isHere: isHere() }));
});

/** Returns the public address of the wishlist, for sharing. */
export const getPublicUrl = createAsyncThunk<string, void, ThunkTypes>(
  'WishList/getPublicUrl',
  (_nothing, { getState }) =>
    logged('WishListSlice.getPublicUrl', 'Error getting public url', async () =>
      buildPublicUrl(customerOf(getState()), getState().wishlist.id),
    ),
);

export const updateWishlistProperty = createAsyncThunk<void, boolean, ThunkTypes>(
  'WishList/updateWishlistProperty',
  (isPublic, { getState }) =>
    logged('WishListSlice.updateWishlistProperty', 'Error setting wishlist public', async () =>
      changeWishlist(isPublic, customerOf(getState()), getState().wishlist.id),
    ),
);
