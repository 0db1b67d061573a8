import { Animated } from 'react-native';

import { useNativeDriver } from './nativeDriver';

const newestRuns = new WeakMap<Animated.Value, Animated.CompositeAnimation>();
/** Draw the notices. A listener of the value itself would be lost with the first notice that leaves the page. */
const drawers = new WeakMap<Animated.Value, (isShown: boolean) => void>();

const spring = (value: Animated.Value, toValue: number, overshootClamping: boolean) =>
  // The thresholds end the spring as soon as its movement can't be seen any more.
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
  // It would go on after its pause, and take the new notice away.
  former?.stop();
  drawers.get(value)?.(true);
  // Not only when finished: what takes the notice off the screen stops the run.
  run.start(() => {
    if (newestRuns.get(value) !== run) return;
    newestRuns.delete(value);
    drawers.get(value)?.(false);
    onGone?.();
  });
}

/** Springs to 1, holds there and falls back. `onGone` isn't called when another run has taken over. */
export function popUp(value: Animated.Value, hold: number, onGone?: () => void): void {
  play(value, Animated.sequence([spring(value, 1, false), Animated.delay(hold), spring(value, 0, true)]), onGone);
}

/** Ends a notice early. False when it had gone already. */
export function takeAway(value: Animated.Value): boolean {
  if (!newestRuns.has(value)) return false;
  play(value, spring(value, 0, true));
  return true;
}

/** Calls `draw` when the value leaves 0 and when it is back there. Returns what ends that. */
export function drawWhileUp(value: Animated.Value, draw: (isShown: boolean) => void): () => void {
  drawers.set(value, draw);
  return () => void drawers.delete(value);
}
