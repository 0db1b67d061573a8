import { isOnline } from '@/platform/connectivity';
import { store } from '@/store';
import { networkConnectionChanged } from '@/store/network';

import { catchUpOnline } from './startUp';

/** Records what the device reports. On the way back online the offline bar stays until the app is up to date. */
export async function updateNetworkConnectionStatus(isConnected: boolean): Promise<void> {
  if (isConnected) await catchUpOnline();
  // The device may have lost the connection again meanwhile.
  if (isOnline() === isConnected) store.dispatch(networkConnectionChanged(isConnected));
}
