import { createAsyncThunk, createSlice } from '@reduxjs/toolkit';

import type { StoreWithStock } from '@/domain/stores';
import { findStoresWithProduct, readStoresWithStock } from '@/services/stores/stores';

import type { ThunkTypes } from '..';
import { customerLeft } from '../customerLeft';
import { handleResponses, isNewestRequest, withErrorToast, type WithRequests } from '../requests';
import { STATUS, type Status } from '../status';
import { ToastReset } from '../toasts';
import { positionForSearch } from './positionForSearch';

interface Search {
  sku: string;
  /** A postal code or a city. If missing, the search uses the device's position. */
  place?: string;
}

interface FindInStoreState extends WithRequests {
  /** The size of the latest search. Several product pages can have an open store list. */
  sku: string | null;
  status: Status;
  /** All stores near the place, including those without the size. */
  stores: StoreWithStock[];
}

const initialState: FindInStoreState = { requests: {}, sku: null, status: STATUS.DEFAULT, stores: [] };

/** Finds stores near a place and their stock of a size. */
export const findStores = createAsyncThunk<StoreWithStock[], Search, ThunkTypes>(
  'FindInStore/findStores',
  async ({ sku, place }, { dispatch, getState, requestId }) => {
    // Remove the error of an earlier search.
    dispatch(ToastReset());
    const isWanted = () => isNewestRequest(getState().findInStore, requestId);
    const position = place ? undefined : await positionForSearch(isWanted);
    if (!isWanted()) return [];
    const ask = async () => {
      const { longitude, latitude } = position ?? {};
      const { data } = await findStoresWithProduct<unknown>(sku, longitude, latitude, place?.trimEnd());
      return readStoresWithStock(data);
    };
    return withErrorToast(dispatch, 'FindInStore', 'findStores', ask, isWanted);
  },
);

const FindInStoreSlice = createSlice({
  name: 'FindInStore',
  initialState,
  reducers: {
    /** Also makes the app ignore a pending search. */
    clearFindInStore: () => initialState,
  },
  extraReducers: (builder) => {
    builder.addCase(customerLeft, () => initialState);
    handleResponses(builder, findStores, {
      status: 'status',
      started: (state, { meta }) => {
        state.sku = meta.arg.sku;
      },
      answered: (state, { payload }) => {
        state.stores = payload;
      },
      failed: (state) => {
        state.stores = [];
      },
    });
  },
});

export const findInStoreReducer = FindInStoreSlice.reducer;
export const { clearFindInStore } = FindInStoreSlice.actions;
