import NetInfo from '@react-native-community/netinfo';

// Only checks the network interface; no reachability request to an external host on every change.
NetInfo.configure({ reachabilityShouldRun: () => false });

const readConnection = (state: { isConnected: boolean | null }) => state.isConnected !== false;

export async function getConnection(): Promise<{ isConnected: boolean }> {
  return { isConnected: readConnection(await NetInfo.fetch()) };
}

/**
 * Reports changes between online and offline. Listeners start by assuming a connection, so the
 * service's first event counts only when the device is offline.
 */
export function onConnectionChange(listener: (isConnected: boolean) => void): () => void {
  let last = true;
  return NetInfo.addEventListener((state) => {
    const isConnected = readConnection(state);
    if (isConnected === last) return;
    last = isConnected;
    listener(isConnected);
  });
}
