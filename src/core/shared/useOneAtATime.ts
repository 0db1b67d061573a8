import { useRef, useState } from 'react';

/**
 * For a button that must not start its work twice: a second press comes before it is drawn as disabled.
 * A button whose work changes names it: only the same work waits.
 */
export function useOneAtATime() {
  const running = useRef(new Set<string>());
  const [isBusy, setIsBusy] = useState(false);

  const run = async (work: () => Promise<void>, name = ''): Promise<void> => {
    if (running.current.has(name)) return;
    running.current.add(name);
    setIsBusy(true);
    try {
      await work();
    } finally {
      running.current.delete(name);
      setIsBusy(running.current.size > 0);
    }
  };
  return { isBusy, run };
}
