import NetInfo from '@react-native-community/netinfo';

// Only checks the network interface; no reachability request to an external host on every change.
NetInfo.configure({ reachabilityShouldRun: () => false });

/** The device may not be sure: then requests aren't worth a try yet, and it reports again. */
const readConnection = (state: { isConnected: boolean | null }) => state.isConnected === true;

/** What the device has reported last. Everything else that knows whether the app is online follows it. */
let isConnectedNow = false;
NetInfo.addEventListener((state) => {
  isConnectedNow = readConnection(state);
});

/** The state as it is known at once: false until the device has reported for the first time. */
export const isOnline = (): boolean => isConnectedNow;

/** Waits for the device's report if there is none yet. */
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
