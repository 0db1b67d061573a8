import { Animated } from 'react-native';

import { useNativeDriver } from './nativeDriver';

const newestRuns = new WeakMap<Animated.Value, Animated.CompositeAnimation>();
/**
 * Callbacks that mount and unmount the notices of the product page (`PDP/notices.tsx`). Listeners of `Animated` don't
 * work for this purpose: `Animated` drops them when the notice's view unmounts.
 */
const drawers = new WeakMap<Animated.Value, (isShown: boolean) => void>();

const spring = (value: Animated.Value, toValue: number, overshootClamping: boolean) =>
  // The thresholds end the spring as soon as its movement is no longer visible.
  Animated.spring(value, {
    toValue,
    overshootClamping,
    restDisplacementThreshold: 0.02,
    restSpeedThreshold: 0.2,
    useNativeDriver,
  });

function play(value: Animated.Value, run: Animated.CompositeAnimation, onGone?: () => void): void {
  const former = newestRuns.get(value);
  newestRuns.set(value, run);
  // Stop the previous animation, which would continue after its delay and hide the new notice.
  former?.stop();
  drawers.get(value)?.(true);
  // Clean up even if the animation didn't finish: it is stopped when the notice's view unmounts.
  run.start(() => {
    if (newestRuns.get(value) !== run) return;
    newestRuns.delete(value);
    drawers.get(value)?.(false);
    onGone?.();
  });
}

/** Springs to 1, stays there for `hold` milliseconds and returns to 0. Skips `onGone` if a newer animation starts. */
export function popUp(value: Animated.Value, hold: number, onGone?: () => void): void {
  play(value, Animated.sequence([spring(value, 1, false), Animated.delay(hold), spring(value, 0, true)]), onGone);
}

/** Hides a notice early. Returns false if the notice was already hidden. */
export function hidePopUp(value: Animated.Value): boolean {
  if (!newestRuns.has(value)) return false;
  play(value, spring(value, 0, true));
  return true;
}

/** Calls `draw` when the value leaves 0 and when it is back at 0. Returns a function that removes the callback. */
export function renderWhileShown(value: Animated.Value, draw: (isShown: boolean) => void): () => void {
  drawers.set(value, draw);
  return () => void drawers.delete(value);
}
