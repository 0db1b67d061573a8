import { MODALS, STACKS } from '@/constants/navigation';
import type { SyteBound, SyteCrop } from '@/domain/visualSearch';
import { NavigationService } from '@/routing/NavigationService';

import type { AppThunk } from '..';
import { fetchSelectedForYouItems, fetchSimilarProducts } from '../recommendations';
import { STATUS } from '../status';
import * as real from './slice';

// Visual search under its older names, for callers without a page of results: where nothing is found, a
// screen of its own says so.

const tellIfNothingIsFound = (): AppThunk => (_, getState) => {
  // Of the latest search: one that was overtaken or left has nothing to tell.
  const { status, productsFound } = getState().ShopSimilar;
  const hasFoundNothing = status === STATUS.SUCCESS && productsFound.length === 0;
  if (status !== STATUS.ERROR && !hasFoundNothing) return;
  NavigationService.navigate(STACKS.MODALS_STACK, { screen: MODALS.SYTE_NOT_FOUND });
};

export const fetchBoundsByURL =
  (imageUrl: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    await dispatch(real.fetchBoundsByURL(imageUrl));
    dispatch(tellIfNothingIsFound());
  };

export const fetchBoundsByBinary =
  (image: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    await dispatch(real.fetchBoundsByBinary(image));
    dispatch(tellIfNothingIsFound());
  };

export const fetchProductOffers = (product: SyteBound, crop?: SyteCrop) => real.fetchProductOffers({ product, crop });

export const fetchOtherStylesItems = (sku: string, imageUrl: string) => fetchSimilarProducts({ sku, imageUrl });

export const fetchSelectedItems = (session_skus: readonly string[], UID: string) =>
  fetchSelectedForYouItems({ session_skus, UID });
