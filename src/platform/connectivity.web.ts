import { connectionChanges, device } from './testEvents';

export const isOnline = (): boolean => device.online;

export async function getConnection(): Promise<{ isConnected: boolean }> {
  return { isConnected: device.online };
}

/** Calls the listener when the device goes online or offline, and immediately if the device is offline already. */
export function onConnectionChange(listener: (isConnected: boolean) => void): () => void {
  const stop = connectionChanges.listen(listener);
  if (!device.online) listener(false);
  return stop;
}
