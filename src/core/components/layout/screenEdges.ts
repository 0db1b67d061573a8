import { useContext } from 'react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { DEVICE_HEIGHT } from '@/constants/device';

// The app fills the whole screen, and phones draw their own bars over it.

/** Where the header of a page begins: below the status bar. */
export const useHeaderTop = () => Math.max(useContext(SafeAreaInsetsContext)?.top ?? 0, DEVICE_HEIGHT * 0.045);

/** What stays free below the buttons at the foot: there are the home indicator and Android's own buttons. */
export const useFootRoom = () => Math.max(useContext(SafeAreaInsetsContext)?.bottom ?? 0, 12);
