import { createAction, createSelector, createSlice, type PayloadAction } from '@reduxjs/toolkit';

import type { AddFrom, ProductLike, WishlistEntry, WishlistItemRecord } from '@/domain/wishlist';

import { customerLeft } from '../customerLeft';
import { isUnderWay, type WithRequests } from '../requests';
import { STATUS, type Status } from '../status';

/** What a guest wanted to put on the wishlist when the app asked them to sign in. */
export interface HeldWishlistItem {
  item: ProductLike;
  id: string;
  addFrom: AddFrom;
}

interface WishlistState extends WithRequests {
  /** The shop's id of the list. */
  id: string;
  /** What is listed, newest first. Hearts are read from it. */
  entries: WishlistEntry[];
  /** Cards of the wishlist screen, page after page. */
  items: WishlistItemRecord[];
  pagination: { currentStartingPoint: number; itemsPerPage: number };
  /** The strip under the bag: a read of its own. */
  wishlistCarousel: { status: Status; items: WishlistItemRecord[]; shouldRefresh: boolean };
  itemToAddWhenLoggedIn: HeldWishlistItem | null;
  /** The window that chooses another size of `itemSelected`. */
  editWishlistItemModal: { status?: Status; visible: boolean; sourceScreen: 'WISHLIST' | 'CART' };
  itemSelected?: ProductLike;
  /** Made public in this run; the shop is never asked. */
  isPublic: boolean;
  isVisible: boolean;
  isSharePopUPOpen: boolean;
  status: Status;
  error: string;
}

const initialState: WishlistState = {
  requests: {},
  id: '',
  entries: [],
  items: [],
  pagination: { currentStartingPoint: 0, itemsPerPage: 10 },
  wishlistCarousel: { status: STATUS.DEFAULT, items: [], shouldRefresh: false },
  itemToAddWhenLoggedIn: null,
  editWishlistItemModal: { status: STATUS.DEFAULT, visible: false, sourceScreen: 'WISHLIST' },
  isPublic: false,
  isVisible: false,
  isSharePopUPOpen: false,
  status: STATUS.DEFAULT,
  error: '',
};

/** Changes a product's heart count on each page and tile that shows it. When the shop refuses, dispatch the opposite. */
export const heartCounted = createAction<{ productId: string; change: 1 | -1 }>('WishList/heartCounted');

const wishlistSlice = createSlice({
  name: 'WishList',
  initialState,
  reducers: {
    setItemToAddWhenLoggedIn(state, { payload }: PayloadAction<HeldWishlistItem>) {
      state.itemToAddWhenLoggedIn = payload;
    },
    resetItemToAddWhenLoggedIn(state) {
      state.itemToAddWhenLoggedIn = null;
    },
    handleEditWishlistItemModal(
      state,
      {
        payload: { status, flag, item, screen },
      }: PayloadAction<{ status?: Status; flag: boolean; item?: ProductLike; screen?: 'WISHLIST' | 'CART' }>,
    ) {
      const { sourceScreen } = state.editWishlistItemModal;
      state.editWishlistItemModal = { status, visible: flag, sourceScreen: screen ?? sourceScreen };
      state.itemSelected = item;
    },
  },
  extraReducers: (builder) => builder.addCase(customerLeft, () => initialState),
});

export const { setItemToAddWhenLoggedIn, resetItemToAddWhenLoggedIn, handleEditWishlistItemModal } =
  wishlistSlice.actions;
export const wishlistReducer = wishlistSlice.reducer;

interface WithWishlist {
  wishlist: WishlistState;
}

/** By the id of the colour: what is listed of it. */
export const itemsInWishlist = createSelector([({ wishlist }: WithWishlist) => wishlist.entries], (entries) =>
  Object.fromEntries(entries.map(({ displayId, productId }) => [displayId, productId])),
);

export const isHeartFilled = (state: WithWishlist, productId: string): boolean =>
  Object.hasOwn(itemsInWishlist(state), productId);

/** The kind of request under which a product is put on the wishlist, taken off it or changes its size. */
export const heartRequest = (productId: string) => `heart ${productId}`;

/** A change is pending: ignore further taps. */
export const isHeartBusy = ({ wishlist }: WithWishlist, productId: string): boolean =>
  isUnderWay(wishlist, heartRequest(productId));
