import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

/** What a guest wanted to put on the wishlist when the app asked them to sign in. */
interface HeldWishlistItem {
  item: unknown;
  id: string;
  addFrom: 'PDP' | 'PLP';
  index?: number;
}

interface WishlistState {
  /** Displayed product id → stored product id. */
  itemsInWishlist: Record<string, string>;
  itemsInWishlistWithIds: Record<string, { productId: string; id: string }>[];
  itemToAddWhenLoggedIn: HeldWishlistItem | null;
}

const initialState: WishlistState = {
  itemsInWishlist: {},
  itemsInWishlistWithIds: [],
  itemToAddWhenLoggedIn: null,
};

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
    updateWishlistItemIds(
      state,
      { payload }: PayloadAction<Pick<WishlistState, 'itemsInWishlist' | 'itemsInWishlistWithIds'> & { id: string }>,
    ) {
      state.itemsInWishlist = payload.itemsInWishlist;
      state.itemsInWishlistWithIds = payload.itemsInWishlistWithIds;
    },
    clearWishlist: () => initialState,
  },
});

export const { setItemToAddWhenLoggedIn, resetItemToAddWhenLoggedIn, updateWishlistItemIds, clearWishlist } =
  wishlistSlice.actions;
export const wishlistReducer = wishlistSlice.reducer;

interface WishlistIds {
  id: string;
  itemsInWishlist: Record<string, string>;
  itemsInWishlistWithIds: Record<string, { productId: string; id: string }>[];
}

/** Wishlist ids of a signed-in customer. Empty until the wishlist is built. */
export async function getWishlistIds(_customerId: string): Promise<WishlistIds> {
  return { id: '', itemsInWishlist: {}, itemsInWishlistWithIds: [] };
}

export const addWishlistItem = (_entry: HeldWishlistItem) => async () => {};
export const removeWishlistItem =
  (_entry: {
    item?: { id: string };
    product?: unknown;
    index?: number;
    id: string;
    fromPDP?: boolean;
    productId?: string;
  }) =>
  async () => {};
export const addToWishListAfterLogin = (_held: HeldWishlistItem) => async () => {};
export const resetItems = () => () => {};
export const handleEditWishlistItemModal =
  (_modal: { status?: string; flag: boolean; item?: unknown; screen?: 'WISHLIST' | 'CART' }) => () => {};
