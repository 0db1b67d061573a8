import { AppState } from 'react-native';

export const isInBackground = (): boolean => AppState.currentState === 'background';

export function onAppStateChange(listener: (state: string) => void): () => void {
  const subscription = AppState.addEventListener('change', listener);
  return () => subscription.remove();
}
