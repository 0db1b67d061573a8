import { useEffect, useEffectEvent, useRef } from 'react';
import type { View } from 'react-native';

import { isBrowser } from '@/platform/os';

/** A trackpad sends many events for one swipe. An event belongs to the same swipe if it follows within this time. */
const LONGEST_PAUSE_MS = 200;

interface Wheel {
  deltaX: number;
  deltaY: number;
  timeStamp: number;
  preventDefault: () => void;
}
interface Target {
  addEventListener: (type: 'wheel', listener: (event: Wheel) => void, options: { passive: boolean }) => void;
  removeEventListener: (type: 'wheel', listener: (event: Wheel) => void) => void;
}

/**
 * Returns a ref for the view around the pictures. In a browser, scrolling sideways shows the next or the previous
 * picture, and scrolling down pulls up the sheet.
 */
export function useWheelOverPictures(turn: (step: 1 | -1) => void, pullUp: () => void) {
  const pictures = useRef<View>(null);
  const lastSideways = useRef(-Infinity);
  const onWheel = useEffectEvent((event: Wheel) => {
    const { deltaX, deltaY, timeStamp } = event;
    if (Math.abs(deltaX) <= Math.abs(deltaY)) {
      if (deltaY > 0) pullUp();
      return;
    }
    // Prevents the browser from going back in its history on a sideways swipe. React's own wheel events can't do that.
    event.preventDefault();
    if (timeStamp - lastSideways.current > LONGEST_PAUSE_MS) turn(deltaX > 0 ? 1 : -1);
    lastSideways.current = timeStamp;
  });
  useEffect(() => {
    const view = pictures.current as unknown as Target | null;
    if (!isBrowser || !view) return undefined;
    const listener = (event: Wheel) => onWheel(event);
    view.addEventListener('wheel', listener, { passive: false });
    return () => view.removeEventListener('wheel', listener);
  }, []);
  return pictures;
}
