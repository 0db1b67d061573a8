import { appStates } from './testEvents';

export function onAppStateChange(listener: (state: string) => void): () => void {
  return appStates.listen(listener);
}
