import { createAsyncThunk, createSlice } from '@reduxjs/toolkit';

import { logAnalyticsEvent } from '@/analytics/customEvents';
import { facebookPushEvent, SOCIAL_EVENTS } from '@/analytics/socialEvents';
import type { Basket, CartProductContent } from '@/domain/basket';

import type { RootState } from '..';
import { productsContent } from '../cart/rows';
import { handleResponses, type WithRequests } from '../requests';
import { createCartInfoPayloadForGAFromBasket, createSingleItemPayloadForGA } from './payloads';

export { createCartInfoPayloadForGAFromBasket, createSingleItemPayloadForGA };

const payloadOf = (basket: Basket | undefined, row: CartProductContent | undefined) =>
  createSingleItemPayloadForGA(
    basket,
    row?.productId,
    row?.brand ?? '',
    row?.productColor ?? '',
    row?.c_refinementColor ?? '',
  );

export const ga4AddItemToCart = createAsyncThunk(
  'analytics/ga4AddItemToCart',
  async ({ basket, productToAdd }: { basket?: Basket; productToAdd?: CartProductContent }) => {
    const payload = payloadOf(basket, productToAdd);
    facebookPushEvent(SOCIAL_EVENTS.FB_ADDEDTOCART);
    logAnalyticsEvent('add_to_cart', payload);
  },
);

export const ga4CartItemRemoved = createAsyncThunk(
  'analytics/ga4CartItemRemoved',
  async ({ basket, productToRemove }: { basket?: Basket; productToRemove?: CartProductContent }) => {
    logAnalyticsEvent('remove_from_cart', payloadOf(basket, productToRemove));
  },
);

/** Reports the bag as it is in the store. Dispatch this after the bag and its rows have loaded. */
export const ga4ViewedCart = createAsyncThunk<void, void, { state: RootState }>(
  'analytics/ga4ViewedCart',
  async (_, { getState }) => {
    const state = getState();
    logAnalyticsEvent('view_cart', createCartInfoPayloadForGAFromBasket(state.cartNew.basket, productsContent(state)));
  },
);

interface AnalyticsState extends WithRequests {
  error: string | null;
  loading: boolean;
  success: boolean;
}

const initialState: AnalyticsState = { requests: {}, error: null, loading: false, success: false };

const AnalyticsSlice = createSlice({
  name: 'analytics',
  initialState,
  reducers: { clearAnalyticsState: () => initialState },
  extraReducers: (builder) => {
    for (const event of [ga4AddItemToCart, ga4CartItemRemoved, ga4ViewedCart]) {
      handleResponses(builder, event, {
        started: (state) => {
          state.loading = true;
        },
        answered: (state) => {
          state.loading = false;
          state.success = true;
        },
        failed: (state, { error }) => {
          state.loading = false;
          state.error = error.message ?? 'An error occurred while sending analytics data';
        },
      });
    }
  },
});

export const { clearAnalyticsState } = AnalyticsSlice.actions;
export const analyticsReducer = AnalyticsSlice.reducer;
