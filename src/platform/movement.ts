import { useLayoutEffect, useSyncExternalStore } from 'react';

import { timeSince } from './clock';

/** The maximum time and distance between the taps of an accidental double tap. */
const SECOND_TAP_MS = 350;
export const SECOND_TAP_ROOM = 40;
/**
 * A window that opens within this time after a tap counts as opened by the tap. A later window has opened by itself.
 */
const PROMPT_MS = 700;

let end: ReturnType<typeof setTimeout> | undefined;
let isAllBlocked = false;
let lastTap = { x: 0, y: 0, start: 0, isIgnored: false };

const listeners = new Set<() => void>();
const tell = () => listeners.forEach((listener) => listener());

function moveFor(milliseconds: number, blocksAll: boolean): void {
  isAllBlocked = blocksAll;
  clearTimeout(end);
  end = setTimeout(() => {
    end = undefined;
    isAllBlocked = false;
    tell();
  }, milliseconds);
  tell();
}

/**
 * Call this function when a screen or a sheet starts to open or close. For a moment, a second quick tap at the same
 * position is ignored, since it would hit whatever has just appeared there. Drags and taps elsewhere still work.
 */
export const ignoreSecondTaps = (): void => moveFor(SECOND_TAP_MS, false);

/**
 * Blocks all touches between the rendering of a new screen and the start of its transition. During this time, touches
 * would hit the old screen. Call `ignoreSecondTaps` when the transition starts: this ends the block. Otherwise, the
 * block ends after a second.
 */
export const blockTouches = (): void => moveFor(1000, true);

/** Whether a screen or window is opening or closing. During such a movement, accidental taps are ignored. */
export const isMoving = (): boolean => end !== undefined;

/** Calls the listener when the result of `isMoving` or `areTouchesBlocked` may have changed. */
export function onMovement(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/**
 * Returns whether all touches are ignored, because the content under the finger is about to change or has just changed.
 */
export const areTouchesBlocked = (): boolean => isAllBlocked;
export const useAreTouchesBlocked = (): boolean => useSyncExternalStore(onMovement, areTouchesBlocked);

/**
 * Registers the start of a touch. Returns true if the touch must not count as a tap. With `isMeant`, the touch always
 * counts.
 */
export function beginTap(x: number, y: number, isMeant = false): boolean {
  const isSecond = Math.hypot(x - lastTap.x, y - lastTap.y) < SECOND_TAP_ROOM;
  lastTap = { x, y, start: Date.now(), isIgnored: !isMeant && (isAllBlocked || (isMoving() && isSecond)) };
  return lastTap.isIgnored;
}

/** Returns whether to ignore the current tap. For components whose taps bypass `SecondTapFilter`. */
export const isTapIgnored = (): boolean => lastTap.isIgnored && timeSince(lastTap.start) < 1000;

/**
 * Ignores accidental taps when a window over the screens opens, changes or closes. `shown` is whether the window is
 * open, or what it shows.
 */
export function useWindowMovement(shown: boolean | string): void {
  useLayoutEffect(() => {
    if (!shown) return undefined;
    moveFor(SECOND_TAP_MS, timeSince(lastTap.start) > PROMPT_MS);
    return () => {
      // If the closing animation has already called `ignoreSecondTaps`, don't extend the time.
      if (!isMoving()) ignoreSecondTaps();
    };
  }, [shown]);
}
