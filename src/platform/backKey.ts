import { BackHandler } from 'react-native';

const listeners: (() => boolean)[] = [];

/** Hears the phone's back key. A listener that has dealt with it returns true; the latest comes first. */
export function onBackKey(listener: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', listener);
  listeners.push(listener);
  return () => {
    subscription.remove();
    listeners.splice(listeners.indexOf(listener), 1);
  };
}

/** For a sheet or a menu over a page: in a browser Escape closes it, too. */
export const onCloseKey = onBackKey;

/** For an iPhone, which has no such key, but a screen reader's gesture to go back. */
export const pressBackKey = (): void => void listeners.toReversed().some((listener) => listener());

/** Phones have no address bar. */
export function showPlace(_place: string, _canGoBack: boolean): void {}
