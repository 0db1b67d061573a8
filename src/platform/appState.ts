import { AppState } from 'react-native';

export function currentAppState(): string {
  return AppState.currentState;
}

export function onAppStateChange(listener: (state: string) => void): () => void {
  const subscription = AppState.addEventListener('change', listener);
  return () => subscription.remove();
}
