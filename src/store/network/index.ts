import { createAction, createReducer } from '@reduxjs/toolkit';

import type { RootState } from '..';

export const networkConnectionChanged = createAction<boolean>('NetworkConnection/Change');

export const networkConnectionReducer = createReducer({ hasNetworkConnection: true }, (builder) => {
  builder.addCase(networkConnectionChanged, (_network, { payload }) => ({ hasNetworkConnection: payload }));
});

/**
 * Screens that load content by themselves load it again when this number changes: when a new session opens or the
 * connection returns. 0 means that they can't load yet. Failures don't change the number, so they can't cause endless
 * retries.
 */
export const selectReloadKey = ({ auth, network }: Pick<RootState, 'auth' | 'network'>): number =>
  auth.appLaunchTokenLoaded && network.hasNetworkConnection ? auth.sessionCount + 1 : 0;
