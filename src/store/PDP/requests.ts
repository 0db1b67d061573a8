import { createAsyncThunk } from '@reduxjs/toolkit';

import type { Product, SizePrices } from '@/domain/product';
import { ProductService } from '@/services/product/ProductService';

import type { AppThunk, ThunkTypes } from '..';
import { STATUS } from '../status';
import type { OverallReview } from './slice';

/**
 * Loads the other colours that are in stock or expected back. A colour that fails to load is left out, so its swatch is
 * hidden.
 */
export const fetchProductWithColors = createAsyncThunk<Record<string, Product>, { product: Product }, ThunkTypes>(
  'PDP/Product/fetchProductWithColors',
  async ({ product }, { getState }) => {
    const badges = getState().productBadges;
    const others = product.colors.filter(
      ({ color, isOrderable, isRestock }) => (isOrderable || isRestock) && color !== product.colorCode,
    );
    const answers = await Promise.allSettled(
      others.map(({ productId }) => ProductService.fetchPricedProduct(productId, badges)),
    );
    const loaded = answers.flatMap((answer) => (answer.status === 'fulfilled' ? [answer.value] : []));
    return Object.fromEntries(loaded.map((color) => [color.id, color]));
  },
);

/** Loads the prices of each size, for products whose sizes differ in price. The product is shown before they arrive. */
export const fetchSizePrices = createAsyncThunk<Record<string, SizePrices>, { product: Product }, ThunkTypes>(
  'PDP/Product/fetchSizePrices',
  ({ product }) => ProductService.fetchSizePrices(product),
);

interface StockRequest {
  product: Product;
  /** Size to preselect once the stock has loaded. */
  size?: string;
  loader?: boolean;
  /** Set this if the shop may have just refused a request that doesn't match its stock. */
  isUncached?: boolean;
}

/** Loads stock and heart count. Without `isUncached`, the shop may return old values from its cache. */
export const fetchProductAvailability = createAsyncThunk<Product, StockRequest, ThunkTypes>(
  'PDP/Product/fetchProductAvailability',
  ({ product, loader, isUncached }) => ProductService.fetchProductAvailabilityByProduct(product, loader, isUncached),
);

export const fetchOverallReviews = createAsyncThunk<OverallReview, { productId: string }, ThunkTypes>(
  'PDP/Reviews/fetchOverallReviews',
  async ({ productId }) => {
    const { data } = await ProductService.getGeneralReviewData(productId);
    return { graphPercentage: [], ...data, status: STATUS.SUCCESS };
  },
);

/** Requests the review summary of an open product again if the last request failed. */
export const retryOverallReviews =
  (productId: string): AppThunk =>
  (dispatch, getState) => {
    const { PDP } = getState();
    const page = [PDP, ...PDP.pocket].find(({ product }) => product?.id === productId);
    if (page?.overallReview.status === STATUS.ERROR) void dispatch(fetchOverallReviews({ productId }));
  };
