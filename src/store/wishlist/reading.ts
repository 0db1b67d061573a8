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

import type { AppDispatch, AppThunk, RootState } from '..';
import { customerOf } from '../profile/customerOf';
import { isNewestRequest } from '../requests';
import type { Pagination } from './state';

export type WishlistThunk = { state: RootState; dispatch: AppDispatch };

export const FIRST_PAGE: Pagination = {
  currentStartingPoint: DEFAULT_WISHLIST_INITIAL_AMOUNT,
  itemsPerPage: PAGINATION_WISHLIST_CAROUSEL,
};

/** Category and text under which a failed read is logged. */
type LogLine = readonly [category: string, text: string];
const NOT_READ: LogLine = ['WishListSlice.fetchWishlist', 'Error fetching wishlist from the server'];

export const readWishlist = createAsyncThunk<Wishlist, LogLine, WishlistThunk>(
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

/** Reads what is listed. Resolves once the slot knows it, also when a newer read has overtaken this one; false on failure. */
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

/** Loads the cards that are missing up to the end of the present page: after a removal the next one moves up. */
export const fetchWishlistItems = createAsyncThunk<WishlistItemRecord[], void, WishlistThunk>(
  'WishList/fetchWishlistItems',
  (_nothing, { getState }) =>
    logged('getWishlistItems', 'Error getting wishlist items', () => {
      const { itemsInWishlistWithIds, items, pagination } = getState().wishlist;
      const known = new Set(items.map(({ id }) => id));
      const wanted = itemsInWishlistWithIds.slice(0, pagination.currentStartingPoint + pagination.itemsPerPage);
      return getWishlistItems(wanted.filter(({ productId }) => !known.has(productId)));
    }),
);

/** The list, then the present page of cards. Never rejects; resolves with false when one of them is missing. */
export const fetchWishlistScreen = createAsyncThunk<boolean, void, WishlistThunk>(
  'WishList/fetchWishlistScreen',
  async (_nothing, { dispatch, getState }) => {
    const isRead = await dispatch(fetchWishlist());
    // Without a new list the cards of the old one are better than none.
    if (!isRead && !getState().wishlist.itemsInWishlistWithIds.length) return false;
    const cards = await dispatch(fetchWishlistItems());
    return isRead && fetchWishlistItems.fulfilled.match(cards);
  },
);

/** The newest entries, for the strip under the bag. Rejects with whether the customer is still there to hear of it. */
export const fetchWishlistCarousel = createAsyncThunk<
  WishlistItemRecord[],
  void,
  WishlistThunk & { rejectValue: { isHere: boolean } }
>('WishList/fetchWishlistCarousel', (_nothing, { dispatch, getState, rejectWithValue }) => {
  const isHere = NavigationService.sameScreen();
  return logged('WishListSlice.fetchWishlistCarousel', 'Error fetching wishlist carousel from the server', async () => {
    const customerId = customerOf(getState());
    const cards = await getWishlistCarousel(customerId, MAXIMUM_WISHLIST_CAROUSEL_ITEMS, getState().productBadges);
    const { wishlist, userProfile } = getState();
    const listed = new Set(wishlist.itemsInWishlistWithIds.map(({ productId }) => productId));
    // Listed on another device: hearts have to know it too.
    const isNew = cards.some(({ id = '' }) => !listed.has(id));
    if (isNew && userProfile.customerID === customerId) void dispatch(fetchWishlist());
    return cards;
  }).catch(() => rejectWithValue({ isHere: isHere() }));
});

/** The address under which others can see the list. */
export const getPublicUrl = createAsyncThunk<string, void, WishlistThunk>(
  'WishList/getPublicUrl',
  (_nothing, { getState }) =>
    logged('WishListSlice.getPublicUrl', 'Error getting public url', async () =>
      buildPublicUrl(customerOf(getState()), getState().wishlist.id),
    ),
);

export const updateWishlistProperty = createAsyncThunk<void, boolean, WishlistThunk>(
  'WishList/updateWishlistProperty',
  (isPublic, { getState }) =>
    logged('WishListSlice.updateWishlistProperty', 'Error setting wishlist public', async () =>
      changeWishlist(isPublic, customerOf(getState()), getState().wishlist.id),
    ),
);
