import { createAsyncThunk, createSlice, type PayloadAction } from '@reduxjs/toolkit';

import type { Basket } from '@/domain/basket';
import type { ShopProduct } from '@/domain/product';

import { customerLeft } from '../customerLeft';
import { handleResponses, type WithRequests } from '../requests';

interface CartState extends WithRequests {
  /** The basket as the shop returned it last. */
  basket: Basket;
  /** Products of the items in the basket. */
  products: ShopProduct[];
  /** Ids of pending operations. */
  underWay: string[];
  /** The sku that is being added to the bag after a sign-in. The product page disables its button during this time. */
  skuBeingAdded: string | null;
  /** The last size that the customer has added to the bag. Each addition creates a new object. */
  lastAdded: { sku: string } | null;
  /** Messages for the customer. */
  error: string | null;
  successMessage: string | null;
}

const initialState: CartState = {
  basket: { basket_id: '', currency: '' },
  products: [],
  underWay: [],
  skuBeingAdded: null,
  lastAdded: null,
  error: null,
  successMessage: null,
  requests: {},
};

// Keep the original error: callers need the shop's response to find out why a request was refused.
const asItIs = { serializeError: (failure: unknown) => failure };
interface Failing {
  serializedErrorType: unknown;
}

/**
 * Stores the basket returned by a request. All baskets from the shop must go through this thunk, so that outdated
 * responses are ignored.
 */
export const takeBasket = createAsyncThunk<Basket, () => Promise<Basket>, Failing>(
  'cart/takeBasket',
  (send) => send(),
  asItIs,
);

export const takeProducts = createAsyncThunk<ShopProduct[], () => Promise<ShopProduct[]>, Failing>(
  'cart/takeProducts',
  (send) => send(),
  asItIs,
);

/**
 * Compares two versions of the same basket by the shop's modification time. Returns undefined for different baskets, or
 * if the time is the same or unknown.
 */
function isModifiedLater(stored: Basket, { basket_id, last_modified }: Basket): boolean | undefined {
  if (!basket_id || basket_id !== stored.basket_id) return undefined;
  const difference = Date.parse(last_modified ?? '') - Date.parse(stored.last_modified ?? '');
  return difference ? difference > 0 : undefined;
}

interface Outcome {
  id: string;
  error?: string;
  successMessage?: string;
}

export const CartSlice = createSlice({
  name: 'cart',
  initialState,
  reducers: {
    operationStarted(state, { payload }: PayloadAction<string>) {
      state.underWay.push(payload);
      state.error = null;
    },
    operationEnded(state, { payload }: PayloadAction<Outcome>) {
      // Ignore the operation if its customer has signed out before it ended.
      if (!state.underWay.includes(payload.id)) return;
      state.underWay = state.underWay.filter((id) => id !== payload.id);
      state.error = payload.error ?? state.error;
      state.successMessage = payload.successMessage ?? state.successMessage;
    },
    skuBeingAddedChanged(state, { payload }: PayloadAction<string | null>) {
      state.skuBeingAdded = payload;
    },
    productAdded(state, { payload }: PayloadAction<string>) {
      state.lastAdded = { sku: payload };
    },
    clearBasket(state) {
      state.basket = initialState.basket;
    },
    clearProductContent(state) {
      state.products = [];
    },
    clearErrorState(state) {
      state.error = null;
    },
    clearSuccessMessage(state) {
      state.successMessage = null;
    },
  },
  extraReducers: (builder) => {
    builder.addCase(customerLeft, () => initialState);
    handleResponses(builder, takeBasket, {
      // The order of the requests isn't enough: a reading that starts during a change may still return the old bag.
      isNewer: ({ basket }, { payload }) => isModifiedLater(basket, payload),
      answered: (state, { payload }) => {
        state.basket = payload;
      },
    });
    handleResponses(builder, takeProducts, {
      answered: (state, { payload }) => {
        state.products = payload;
      },
    });
  },
});

export const {
  clearBasket,
  clearErrorState,
  clearSuccessMessage,
  skuBeingAddedChanged,
  productAdded,
  operationStarted,
  operationEnded,
  clearProductContent,
} = CartSlice.actions;
export const cartReducer = CartSlice.reducer;
