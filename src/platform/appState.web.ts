import { appStates, device } from './testEvents';

/** True in a hidden tab or window. */
export const isInBackground = (): boolean => device.appState === 'background';

export function onAppStateChange(listener: (state: string) => void): () => void {
  return appStates.listen(listener);
}
