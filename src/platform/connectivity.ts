import NetInfo, { type NetInfoState } from '@react-native-community/netinfo';

import { withTimeout } from './fetchWithTimeout';

// Only check the network interface. Otherwise the library sends a request to an external host after every change.
NetInfo.configure({ reachabilityShouldRun: () => false });

/**
 * At launch, Android reports the type "unknown" until the system has reported the connection. Assume a connection until
 * then. Don't use `isConnected`, which is false for this type.
 */
const readConnection = ({ type }: Pick<NetInfoState, 'type'>) => type !== 'none';

/** `getConnection` waits at most this long for the system's first report. */
const FIRST_REPORT_TIMEOUT_MS = 500;

/** The state that the device reported last. */
let isConnectedNow = true;
const firstReport = new Promise<void>((resolve) => {
  NetInfo.addEventListener((state) => {
    isConnectedNow = readConnection(state);
    if (state.type !== 'unknown') resolve();
  });
});

/** Returns the last known state without waiting. Returns true until the device has reported for the first time. */
export const isOnline = (): boolean => isConnectedNow;

/** Returns the current state. Waits for the device's first report if there is none yet. */
export async function getConnection(): Promise<{ isConnected: boolean }> {
  await withTimeout(firstReport, FIRST_REPORT_TIMEOUT_MS).catch(() => undefined);
  return { isConnected: isConnectedNow };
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
