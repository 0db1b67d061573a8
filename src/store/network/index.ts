import { createAction, createReducer } from '@reduxjs/toolkit';

import type { RootState } from '..';

export const networkConnectionChanged = createAction<boolean>('NetworkConnection/Change');

export const networkConnectionReducer = createReducer({ hasNetworkConnection: true }, (builder) => {
  builder.addCase(networkConnectionChanged, (_network, { payload }) => ({ hasNetworkConnection: payload }));
});

/**
 * Changes when a new session opens or the connection returns. Screens then load their content again (see
 * `useReloadKey`). 0 while there is no session or no connection. A failed request doesn't change the number, because
 * this would cause endless retries.
 */
export const selectReloadKey = ({ auth, network }: Pick<RootState, 'auth' | 'network'>): number =>
  auth.appLaunchTokenLoaded && network.hasNetworkConnection ? auth.sessionCount + 1 : 0;
