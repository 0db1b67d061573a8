import { createAsyncThunk, createSlice } from '@reduxjs/toolkit';

import {
  cartLink,
  createJourneyEvent,
  IISEventCategory,
  productLink,
  sendMarketingCloudPushEvent,
} from '@/analytics/journeys';
import { FeatureFlags, isFeatureActive } from '@/config/featureFlags';
import { describeFailure, type FailureDescription } from '@/runtime/failures';
import { logged } from '@/services/logged';

import type { RootState } from '..';
import { handleResponses, type WithRequests } from '../requests';
import { STATUS, type Status } from '../status';

interface JourneyProduct {
  /** Id of the colour. */
  _id: string;
  name?: string;
  price?: number;
  quantity: number;
}

interface JourneyPurchase {
  orderId: string;
  products: JourneyProduct[];
  totalValue: number;
}

interface Journey {
  category: IISEventCategory;
  fields: Record<string, unknown>;
}

/**
 * Creates a thunk that sends the event returned by `journeyOf`, if any. Sends nothing while the feature flag is off.
 */
const createJourneyThunk = <Argument = void>(
  type: string,
  name: string,
  journeyOf: (argument: Argument, state: RootState) => Journey | undefined,
) =>
  createAsyncThunk<unknown, Argument, { state: RootState; serializedErrorType: FailureDescription }>(
    `MarketingCloud/${type}`,
    async (argument, { getState }) => {
      const state = getState();
      if (!isFeatureActive(state.featureFlags, FeatureFlags.MarketingCloudInteractionStudio)) return undefined;
      return logged('MarketingCloud', `Unable to complete trigger ${name}`, async () => {
        const journey = journeyOf(argument, state);
        if (!journey) return undefined;
        const email = state.userProfile.personalInfo?.email;
        return sendMarketingCloudPushEvent(await createJourneyEvent(journey.category, email, journey.fields));
      });
    },
    { serializeError: describeFailure },
  );

const bagFields = ({ _id, name, price }: JourneyProduct) => ({
  Product_ID: _id,
  Product_Name: name ?? '',
  Product_Image_URL: '',
  Product_Price: price,
  Deep_Link: cartLink(),
});

/** Reports that a signed-in customer views the product in the slice `PDP`. */
export const marketingCloudViewItemEvent = createJourneyThunk('ViewItemEvent', 'VIEW_ITEM', (_, { PDP, auth }) => {
  const { product } = PDP;
  if (!product?.actualId || auth.loginStatus !== 'LOGGED') return undefined;
  return {
    category: IISEventCategory.VIEW_ITEM,
    fields: {
      Product_ID: product.actualId,
      Product_Name: product.name,
      Product_Image_URL: product.images?.[0],
      Product_Price: product.salePrice || product.listPrice,
      Deep_Link: productLink(product.actualId),
    },
  };
});

export const marketingCloudAddToCartEvent = createJourneyThunk<JourneyProduct>(
  'AddToCartEvent',
  'ADD_TO_CART',
  (product) => ({ category: IISEventCategory.ADD_TO_CART, fields: bagFields(product) }),
);

export const marketingCloudPurchaseEvent = createJourneyThunk<JourneyPurchase>(
  'PurchaseEvent',
  'PURCHASE',
  ({ orderId, products, totalValue }) => ({
    category: IISEventCategory.PURCHASE,
    fields: {
      Products: JSON.stringify(products.map(({ _id, name }) => ({ Product_ID: _id, Product_Name: name }))),
      Order_Total: totalValue,
      Order_ID: orderId,
    },
  }),
);

/** Reports that a product was removed from the bag. Sends nothing unless the quantity is 0. */
export const marketingCloudUpdateLineItemEvent = createJourneyThunk<JourneyProduct>(
  'UpdateLineItemEvent',
  'UPDATE_LINE_ITEM',
  (product) =>
    product.quantity === 0 ? { category: IISEventCategory.REMOVE_FROM_CART, fields: bagFields(product) } : undefined,
);

interface MarketingCloudState extends WithRequests {
  status: Status;
  error: string | null;
}

const initialState: MarketingCloudState = { requests: {}, status: STATUS.DEFAULT, error: null };

const marketingCloudSlice = createSlice({
  name: 'MarketingCloud',
  initialState,
  reducers: { clearMarketingCloudState: () => initialState },
  extraReducers: (builder) => {
    const events = [
      marketingCloudViewItemEvent,
      marketingCloudAddToCartEvent,
      marketingCloudPurchaseEvent,
      marketingCloudUpdateLineItemEvent,
    ];
    for (const event of events) {
      handleResponses(builder, event, {
        status: 'status',
        started: (state) => {
          state.error = null;
        },
        failed: (state, { error }) => {
          state.error = JSON.stringify(error);
        },
      });
    }
  },
});

export const { clearMarketingCloudState } = marketingCloudSlice.actions;
export const marketingCloudReducer = marketingCloudSlice.reducer;
