import { configureStore } from '@reduxjs/toolkit';
import { useDispatch, useSelector } from 'react-redux';

import { connectRemoteConfig } from '@/config/remoteConfig';
import { ACTIONS } from '@/constants/actions';
import { getAllFeatureFlags } from '@/services/featureFlagService';

import { connectOpenOrders } from './cart/reading';
import { settleOrder } from './checkout/openOrder';
import { rootReducer } from './rootReducer';
import { addToastI18n } from './toasts';

/** This path holds the instance of a form component, which can't be serialised or checked for mutations. */
const FORM = 'cart.bopis.pickupUserFormRef';

export const store = configureStore({
  reducer: rootReducer,
  // In development, the toolkit checks that the state isn't mutated and can be serialised. `warnAfter` turns off the
  // warnings that these checks are slow.
  middleware: (standard) =>
    standard({
      immutableCheck: { warnAfter: Infinity, ignoredPaths: [FORM] },
      serializableCheck: {
        warnAfter: Infinity,
        // Some rejected actions contain an error object, because their callers need it. No slice stores the object.
        ignoredActionPaths: ['meta.arg', 'error'],
        ignoredActions: [ACTIONS.SET_PICKUP_USER_FORM_REF],
        ignoredPaths: [FORM],
      },
    }),
  enhancers: (standard) => standard({ autoBatch: false }),
  devTools: false,
});

export type RootState = ReturnType<typeof rootReducer>;
export type AppDispatch = typeof store.dispatch;
/** Types of thunks made with `createAsyncThunk`. */
export interface ThunkTypes {
  state: RootState;
  dispatch: AppDispatch;
}
/** Thunk: a function that receives the store's `dispatch` and `getState`. */
export type AppThunk<Result = void> = (dispatch: AppDispatch, getState: () => RootState) => Result;

export const useAppDispatch = useDispatch.withTypes<AppDispatch>();
export const useAppSelector = useSelector.withTypes<RootState>();

// The bag's code needs `settleOrder`, but can't import it from the checkout, because the checkout imports the bag's
// code.
connectOpenOrders(settleOrder);

// The module for remote settings needs these functions, but can't import them from the higher layers.
connectRemoteConfig({
  fetchFlagList: getAllFeatureFlags,
  reportMissingValue: () =>
    store.dispatch(addToastI18n('RemoteConfig', 'getConfigValue', 'Unable to fetch keys from firebase')),
});
