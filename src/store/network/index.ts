import { createAction, createReducer } from '@reduxjs/toolkit';

import { initializeAppConfig, initializeAppFeatureFlags } from '@/config/remoteConfig';
import { StorageKeys } from '@/config/storageKeys';
import { USER_TYPES } from '@/constants/app';
import { getItem } from '@/platform/keyValueStore';
import { LogService } from '@/runtime/LogService';
import { QAV } from '@/runtime/QAV';
import { AuthorizationService } from '@/services/authentication/AuthorizationService';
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

/** Start-up opens the session of a guest, but can't without network. */
async function openMissingSession(): Promise<void> {
  if (await getItem(StorageKeys.OCAPIAuthorizationToken)) return;
  QAV.USER_TYPE = USER_TYPES.GUEST;
  await AuthorizationService.signInAsGuest();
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
      // An app that started offline has neither its remote settings nor a content client yet.
      if (!hasBFFClient()) {
        await orLog('Loading the remote configuration', initializeAppConfig);
        await orLog('Creating the content client', createBFFClient);
      }
      await orLog('Opening a guest session', openMissingSession);
      await orLog('Refreshing the feature flags', initializeAppFeatureFlags);
      await dispatch(fetchFeatureFlags());
      if (isOnline) dispatch(networkConnectionChanged(true));
    };
    void refresh();
  };
}
