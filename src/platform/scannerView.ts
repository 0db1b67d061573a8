import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { os } from './os';

/** About 1.8×. Newer iPhones only focus from about 20 cm, where a card or a price tag would be too small to read. */
const IPHONE_ZOOM = 0.12;

/** Props for the camera view of a scanner, and whether its camera has started. */
export function useScannerView() {
  const [isReady, setIsReady] = useState(false);
  const view = {
    facing: 'back',
    // iOS can reset a zoom that is set before the camera has started.
    zoom: isReady && os === 'ios' ? IPHONE_ZOOM : 0,
    mute: true,
    onCameraReady: () => setIsReady(true),
    style: StyleSheet.absoluteFill,
  } as const;
  return { isReady, view };
}
