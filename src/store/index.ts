import { configureStore } from '@reduxjs/toolkit';
import { useDispatch, useSelector } from 'react-redux';

import { connectRemoteConfig } from '@/config/remoteConfig';
import { ACTIONS } from '@/constants/actions';
import { getAllFeatureFlags } from '@/services/featureFlagService';

import { connectOpenOrders } from './cart/reading';
import { settleOrder } from './checkout/openOrder';
import { rootReducer } from './rootReducer';
import { addToastI18n } from './toasts';

/** A part of a screen, which can be neither saved nor watched. */
const FORM = 'cart.bopis.pickupUserFormRef';

export const store = configureStore({
  reducer: rootReducer,
  // The toolkit checks in development that the state isn't mutated and can be serialised. `warnAfter` silences its
  // warnings that these checks are slow.
  middleware: (standard) =>
    standard({
      immutableCheck: { warnAfter: Infinity, ignoredPaths: [FORM] },
      serializableCheck: {
        warnAfter: Infinity,
        // Failures of requests are passed on to the callers as they are. No slot keeps them.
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
/** What `dispatch` takes besides plain actions: a function of the store's dispatch and state. */
export type AppThunk<Result = void> = (dispatch: AppDispatch, getState: () => RootState) => Result;

export const useAppDispatch = useDispatch.withTypes<AppDispatch>();
export const useAppSelector = useSelector.withTypes<RootState>();

// The checkout builds on the bag, which can't be read while an order holds it.
connectOpenOrders(settleOrder);

// Modules below the store that need it, or what it loads.
connectRemoteConfig({
  fetchFlagList: getAllFeatureFlags,
  reportMissingValue: () =>
    store.dispatch(addToastI18n('RemoteConfig', 'getConfigValue', 'Unable to fetch keys from firebase')),
});
