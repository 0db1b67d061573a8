import { BackHandler } from 'react-native';

/** Hears the phone's back key. A listener that has dealt with it returns true; the latest comes first. */
export function onBackKey(listener: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', listener);
  return () => subscription.remove();
}

/** Phones have no address bar. */
export function showPlace(_place: string, _canGoBack: boolean): void {}
