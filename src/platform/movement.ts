import { useLayoutEffect, useSyncExternalStore } from 'react';

import { timeSince } from './clock';

/** How far apart two quick taps may lie, in time and on the screen. */
const SECOND_TAP_MS = 350;
export const SECOND_TAP_ROOM = 40;
/** From a press to the window that it opens. One that comes later comes by itself. */
const PROMPT_MS = 700;

let end: ReturnType<typeof setTimeout> | undefined;
let isAllCovered = false;
let lastTap = { x: 0, y: 0, start: 0, isIgnored: false };

const listeners = new Set<() => void>();
const tell = () => listeners.forEach((listener) => listener());

function moveFor(milliseconds: number, coversAll: boolean): void {
  isAllCovered = coversAll;
  clearTimeout(end);
  end = setTimeout(() => {
    end = undefined;
    isAllCovered = false;
    tell();
  }, milliseconds);
  tell();
}

/**
 * To be called when a screen or a sheet begins to come or to go. For that moment a second quick tap is ignored: it would
 * hit whatever has just come under the finger. Drags are meant, and so are presses elsewhere.
 */
export const startMoving = (): void => moveFor(SECOND_TAP_MS, false);

/** For what calls `startMoving` a little later, on a slow phone much later: until then touches hit what is about to go. */
export const expectMovement = (): void => moveFor(1000, true);

export const isMoving = (): boolean => end !== undefined;

/** Also tells when no more of it moves. */
export function onMovement(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** Whether nobody can mean what lies under the finger. */
export const isCovered = (): boolean => isAllCovered;
export const useIsCovered = (): boolean => useSyncExternalStore(onMovement, isCovered);

/** Tells of each touch where it begins, and learns whether it is ignored as a tap. One that is meant never is. */
export function beginTap(x: number, y: number, isMeant = false): boolean {
  const isSecond = Math.hypot(x - lastTap.x, y - lastTap.y) < SECOND_TAP_ROOM;
  lastTap = { x, y, start: Date.now(), isIgnored: !isMeant && (isAllCovered || (isMoving() && isSecond)) };
  return lastTap.isIgnored;
}

/** To be asked by what hears taps past `SecondTapFilter`. */
export const isTapIgnored = (): boolean => lastTap.isIgnored && timeSince(lastTap.start) < 1000;

/** For a window over the screens: whether it is there, or what it shows. */
export function useWindowMovement(shown: boolean | string): void {
  useLayoutEffect(() => {
    if (!shown) return undefined;
    moveFor(SECOND_TAP_MS, timeSince(lastTap.start) > PROMPT_MS);
    return () => {
      // One that has slid away by itself began to move earlier.
      if (!isMoving()) startMoving();
    };
  }, [shown]);
}
