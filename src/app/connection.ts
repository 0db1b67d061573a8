import { isOnline } from '@/platform/connectivity';
import { store } from '@/store';
import { networkConnectionChanged } from '@/store/network';

import { reloadAfterReconnect } from './startUp';

/**
 * Stores the connection state. When the connection returns, the offline bar stays visible until missing data is loaded,
 * but for two seconds at most.
 */
export async function updateNetworkConnectionStatus(isConnected: boolean): Promise<void> {
  if (isConnected) await reloadAfterReconnect();
  // The device may have lost the connection again while the data was loading.
  if (isOnline() === isConnected) store.dispatch(networkConnectionChanged(isConnected));
}
