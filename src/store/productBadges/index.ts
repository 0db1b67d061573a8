import { createAction, createReducer } from '@reduxjs/toolkit';

import type { BadgeDefinition } from '@/domain/product';
import { ProductBadgesService } from '@/services/product/badges';

import type { AppThunk } from '..';

export const ProductBadgesRequest = createAction('ProductBadges/Request');
export const ProductBadgesReceive = createAction<BadgeDefinition[]>('ProductBadges/Receive');

/** Loaded once per app run. Products mapped before that have no badges. */
export const getProductBadges = (): AppThunk<Promise<void>> => async (dispatch) => {
  dispatch(ProductBadgesRequest());
  dispatch(ProductBadgesReceive(await ProductBadgesService.getAll()));
};

const initialState: BadgeDefinition[] = [];

export const productBadgesReducer = createReducer(initialState, (builder) => {
  builder.addCase(ProductBadgesReceive, (_state, { payload }) => payload);
});
