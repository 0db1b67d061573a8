import { appStates, device } from './testEvents';

export function currentAppState(): string {
  return device.appState;
}

export function onAppStateChange(listener: (state: string) => void): () => void {
  return appStates.listen(listener);
}
