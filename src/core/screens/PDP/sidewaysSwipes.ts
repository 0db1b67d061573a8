import type { GestureResponderEvent, ViewProps } from 'react-native';

import { isBrowser } from '@/platform/os';

const start = { x: 0, y: 0 };

const touches = {
  onTouchStart({ nativeEvent }: GestureResponderEvent) {
    const [finger] = nativeEvent.touches;
    if (finger) Object.assign(start, { x: finger.pageX, y: finger.pageY });
  },
  onTouchMoveCapture(event: GestureResponderEvent) {
    const [finger] = event.nativeEvent.touches;
    if (finger && Math.abs(finger.pageX - start.x) > Math.abs(finger.pageY - start.y)) event.stopPropagation();
  },
};

/**
 * Props for the view around a horizontal list in a sheet. In a browser, the sheet library cancels every touch move
 * while the sheet is down, which blocks scrolling the list. These handlers hide horizontal moves from the library.
 */
export const sidewaysSwipes: ViewProps = isBrowser ? touches : {};
