import { useContext, useSyncExternalStore } from 'react';
import { Keyboard } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { DEVICE_HEIGHT, isAndroid } from '@/constants/device';

// The app fills the whole screen, and phones draw their status and navigation bars on top of the app.

/** Top padding of a page's header, which keeps the header below the status bar. */
export const useHeaderTop = () => Math.max(useContext(SafeAreaInsetsContext)?.top ?? 0, DEVICE_HEIGHT * 0.045);

/** The lower edge of the buttons in all headers. Toasts reach at least this far, to cover the buttons. */
export const useHeaderEnd = () => useHeaderTop() + 48;

function onKeyboard(tell: () => void) {
  const listeners = [Keyboard.addListener('keyboardDidShow', tell), Keyboard.addListener('keyboardDidHide', tell)];
  return () => listeners.forEach((listener) => listener.remove());
}

/** True while Android's keyboard is open. `App.tsx` then makes the app smaller. Always false on iPhones. */
export const useIsAboveKeyboard = (): boolean =>
  useSyncExternalStore(onKeyboard, () => isAndroid() && Keyboard.isVisible());

/**
 * Space to leave free below the buttons at the bottom of a page, for the home indicator or Android's navigation bar.
 * While Android's keyboard is open, the app ends above the keyboard, so a small margin is enough.
 */
export function useBottomInset(): number {
  const bar = useContext(SafeAreaInsetsContext)?.bottom ?? 0;
  const isAboveKeyboard = useIsAboveKeyboard();
  return isAboveKeyboard ? 12 : Math.max(bar, 12);
}
