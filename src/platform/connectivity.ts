import NetInfo from '@react-native-community/netinfo';

// Only check the network interface. Otherwise the library sends a request to an external host after every change.
NetInfo.configure({ reachabilityShouldRun: () => false });

/** `isConnected` is null while the device isn't sure. This counts as offline, and the device reports again later. */
const readConnection = (state: { isConnected: boolean | null }) => state.isConnected === true;

/** The state that the device reported last. */
let isConnectedNow = false;
NetInfo.addEventListener((state) => {
  isConnectedNow = readConnection(state);
});

/** Returns the last known state without waiting. Returns false until the device has reported for the first time. */
export const isOnline = (): boolean => isConnectedNow;

/** Returns the current state. Waits for the device's first report if there is none yet. */
export async function getConnection(): Promise<{ isConnected: boolean }> {
  return { isConnected: readConnection(await NetInfo.fetch()) };
}

/**
 * Calls the listener when the device goes online or offline. Listeners assume a connection at first, so the first event
 * is passed on only if the device is offline.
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
