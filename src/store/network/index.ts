import { createAction, createReducer } from '@reduxjs/toolkit';

import type { RootState } from '..';

export const networkConnectionChanged = createAction<boolean>('NetworkConnection/Change');

export const networkConnectionReducer = createReducer({ hasNetworkConnection: true }, (builder) => {
  builder.addCase(networkConnectionChanged, (_network, { payload }) => ({ hasNetworkConnection: payload }));
});

/**
 * For screens that load content by themselves: 0 while there is nothing to load with, and another number
 * whenever loading again is worth it, with a new session or a connection. A failure leaves it as it is,
 * so none can make a screen ask again and again.
 */
export const selectContentRound = ({ auth, network }: Pick<RootState, 'auth' | 'network'>): number =>
  auth.appLaunchTokenLoaded && network.hasNetworkConnection ? auth.sessionCount + 1 : 0;
