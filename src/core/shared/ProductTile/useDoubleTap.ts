import { useEffect, useRef } from 'react';

const DOUBLE_TAP_TIME = 250;

/** Distinguishes single and double taps. A single tap fires after the double-tap delay has passed. */
export function useDoubleTap(onTap: () => void, onDoubleTap: () => void): () => void {
  const wait = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(wait.current), []);

  return () => {
    if (wait.current !== undefined) {
      clearTimeout(wait.current);
      wait.current = undefined;
      onDoubleTap();
      return;
    }
    wait.current = setTimeout(() => {
      wait.current = undefined;
      onTap();
    }, DOUBLE_TAP_TIME);
  };
}
