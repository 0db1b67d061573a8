import { store } from '@/store';
import { networkConnectionChanged } from '@/store/network';

import { catchUpOnline } from './startUp';

let isOnline = true;

/** Records what the device reports. On the way back online the offline bar stays until the app is up to date. */
export async function updateNetworkConnectionStatus(isConnected: boolean): Promise<void> {
  isOnline = isConnected;
  if (isConnected) await catchUpOnline();
  if (isOnline === isConnected) store.dispatch(networkConnectionChanged(isConnected));
}
