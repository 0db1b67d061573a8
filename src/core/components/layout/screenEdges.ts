import { useContext, useSyncExternalStore } from 'react';
import { Keyboard } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { DEVICE_HEIGHT, isAndroid } from '@/constants/device';

// The app fills the whole screen, and phones draw their own bars over it.

/** Where the header of a page begins: below the status bar. */
export const useHeaderTop = () => Math.max(useContext(SafeAreaInsetsContext)?.top ?? 0, DEVICE_HEIGHT * 0.045);

/** Below the buttons of all headers: a message at the top covers them whole, as halves would look like a fault. */
export const useHeaderEnd = () => useHeaderTop() + 48;

function onKeyboard(tell: () => void) {
  const listeners = [Keyboard.addListener('keyboardDidShow', tell), Keyboard.addListener('keyboardDidHide', tell)];
  return () => listeners.forEach((listener) => listener.remove());
}

/** Whether Android's keyboard is open, above which the app then ends. An iPhone's lies over the app. */
export const useIsAboveKeyboard = (): boolean =>
  useSyncExternalStore(onKeyboard, () => isAndroid() && Keyboard.isVisible());

/**
 * What stays free below the buttons at the foot: there are the home indicator and Android's own buttons. Those lie
 * below Android's keyboard, and the app ends above it.
 */
export function useFootRoom(): number {
  const bar = useContext(SafeAreaInsetsContext)?.bottom ?? 0;
  const isAboveKeyboard = useIsAboveKeyboard();
  return isAboveKeyboard ? 12 : Math.max(bar, 12);
}
