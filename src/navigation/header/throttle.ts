export interface Throttled {
  (): void;
  /** Forgets the call that waits for the end of the period. */
  cancel: () => void;
}

/** Runs the first call at once and all further calls of the period as one at its end. */
export function throttle(run: () => void, period: number): Throttled {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isWaiting = false;

  const endPeriod = () => {
    timer = undefined;
    if (!isWaiting) return;
    isWaiting = false;
    timer = setTimeout(endPeriod, period);
    run();
  };
  const throttled = () => {
    if (timer !== undefined) {
      isWaiting = true;
      return;
    }
    timer = setTimeout(endPeriod, period);
    run();
  };
  throttled.cancel = () => {
    clearTimeout(timer);
    timer = undefined;
    isWaiting = false;
  };
  return throttled;
}
