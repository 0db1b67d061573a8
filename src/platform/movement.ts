import { useLayoutEffect, useSyncExternalStore } from 'react';

/** What a screen or a sheet takes to come or to go. Two quick taps lie no further apart. */
const MOVING_MS = 350;

let end: ReturnType<typeof setTimeout> | undefined;
const listeners = new Set<() => void>();
const tell = () => listeners.forEach((listener) => listener());

/**
 * To be called when a screen or a sheet begins to come or to go. For that moment nothing takes a press: the second of
 * two quick taps would hit whatever has just come under the finger. What is announced before it moves may give a
 * longer time, and calls again once it does.
 */
export function startMoving(forAtMost = MOVING_MS): void {
  clearTimeout(end);
  end = setTimeout(() => {
    end = undefined;
    tell();
  }, forAtMost);
  tell();
}

export const isMoving = (): boolean => end !== undefined;

function subscribe(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}
export const useIsMoving = (): boolean => useSyncExternalStore(subscribe, isMoving);

/** For a window over the screens: whether it is there, or what it shows. */
export function useWindowMovement(shown: boolean | string): void {
  useLayoutEffect(() => {
    if (!shown) return undefined;
    startMoving();
    return () => {
      // One that has slid away by itself began to move earlier.
      if (!isMoving()) startMoving();
    };
  }, [shown]);
}
