import { createAction, createReducer } from '@reduxjs/toolkit';

import { initializeAppFeatureFlags } from '@/config/remoteConfig';
import { LogService } from '@/runtime/LogService';
import { createBFFClient, hasBFFClient } from '@/services/content/client';

import type { AppThunk } from '..';
import { fetchFeatureFlags } from '../featureFlags';

export const networkConnectionChanged = createAction<boolean>('NetworkConnection/Change');

export const networkConnectionReducer = createReducer({ hasNetworkConnection: true }, (builder) => {
  builder.addCase(networkConnectionChanged, (_network, { payload }) => ({ hasNetworkConnection: payload }));
});

let isOnline = true;

async function orLog(step: string, work: () => Promise<unknown>): Promise<void> {
  try {
    await work();
  } catch (error) {
    LogService.info('Network', `${step} failed on the way back online`, error);
  }
}

/**
 * Records what the device reports. Back online, the flags are read again first, so the offline bar
 * stays until the app is up to date; whatever fails on the way, the return is recorded.
 */
export function updateNetworkConnectionStatus(isConnected: boolean): AppThunk {
  return (dispatch) => {
    isOnline = isConnected;
    if (!isConnected) {
      dispatch(networkConnectionChanged(false));
      return;
    }
    const refresh = async () => {
      // An app that started offline has no content client yet.
      if (!hasBFFClient()) await orLog('Creating the content client', createBFFClient);
      await orLog('Refreshing the feature flags', initializeAppFeatureFlags);
      await dispatch(fetchFeatureFlags());
      if (isOnline) dispatch(networkConnectionChanged(true));
    };
    void refresh();
  };
}
