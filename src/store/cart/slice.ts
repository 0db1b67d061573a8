import { createAsyncThunk, createSlice, type PayloadAction } from '@reduxjs/toolkit';

import type { Basket } from '@/domain/basket';
import type { ShopProduct } from '@/domain/product';

import { customerLeft } from '../customerLeft';
import { takeAnswers, type WithRequests } from '../requests';

interface CartState extends WithRequests {
  /** The shop's own document, taken over whole with each answer. */
  basket: Basket;
  /** Products of its lines. */
  products: ShopProduct[];
  /** Ids of the operations under way. */
  underWay: string[];
  /** The size that a guest has chosen, while it goes into the bag after the sign-in. */
  heldSku: string | null;
  /** Texts for the customer. */
  error: string | null;
  successMessage: string | null;
}

const initialState: CartState = {
  basket: { basket_id: '', currency: '' },
  products: [],
  underWay: [],
  heldSku: null,
  error: null,
  successMessage: null,
  requests: {},
};

// Passes failures on unchanged: the callers look at how the shop has refused their request.
const asItIs = { serializeError: (failure: unknown) => failure };
interface Failing {
  serializedErrorType: unknown;
}

/** Every basket that the shop answers comes in through here. The one asked for last counts. */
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
      // The customer who started it may have left.
      if (!state.underWay.includes(payload.id)) return;
      state.underWay = state.underWay.filter((id) => id !== payload.id);
      state.error = payload.error ?? state.error;
      state.successMessage = payload.successMessage ?? state.successMessage;
    },
    heldSkuChanged(state, { payload }: PayloadAction<string | null>) {
      state.heldSku = payload;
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
    takeAnswers(builder, takeBasket, {
      answered: (state, { payload }) => {
        state.basket = payload;
      },
    });
    takeAnswers(builder, takeProducts, {
      answered: (state, { payload }) => {
        state.products = payload;
      },
    });
  },
});

export const {
  clearErrorState,
  clearSuccessMessage,
  heldSkuChanged,
  operationStarted,
  operationEnded,
  clearProductContent,
} = CartSlice.actions;
export const cartReducer = CartSlice.reducer;
