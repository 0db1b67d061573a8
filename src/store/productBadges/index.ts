import { createAction, createReducer } from '@reduxjs/toolkit';

import type { BadgeDefinition } from '@/domain/product';
import { logged } from '@/services/logged';
import { ProductBadgesService } from '@/services/product/badges';

import type { AppThunk } from '..';

export const PRODUCT_BADGES_REQUEST = 'ProductBadges/Request';
export const PRODUCT_BADGES_RECEIVE = 'ProductBadges/Receive';
export const ProductBadgesRequest = createAction(PRODUCT_BADGES_REQUEST);
export const ProductBadgesReceive = createAction<BadgeDefinition[]>(PRODUCT_BADGES_RECEIVE);

/** Loads the badges; rejects on failure. Products that loaded before the badges don't show any. */
export const getProductBadges = (): AppThunk<Promise<void>> => async (dispatch) => {
  dispatch(ProductBadgesRequest());
  const badges = await logged('ProductBadges.actions', 'getProductBadges()', () => ProductBadgesService.getAll());
  dispatch(ProductBadgesReceive(badges));
};

const initialState: BadgeDefinition[] = [];

export const productBadgesReducer = createReducer(initialState, (builder) => {
  builder.addCase(ProductBadgesReceive, (_state, { payload }) => payload);
});
