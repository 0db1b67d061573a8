import { useRef, useState } from 'react';

/**
 * Prevents a button from running its action twice: a second press can arrive before the button is rendered as disabled.
 * If a button has several actions, pass a `name` for each. Only an action with the same name is then blocked.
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
