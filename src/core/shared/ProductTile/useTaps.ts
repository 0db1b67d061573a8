import { useEffect, useRef } from 'react';

const DOUBLE_TAP_TIME = 250;

/** One press handler that tells a tap from a double tap; a tap counts once no second one has followed. */
export function useTaps(onTap: () => void, onDoubleTap: () => void): () => void {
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
