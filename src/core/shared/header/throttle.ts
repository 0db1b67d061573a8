interface Throttle {
  (run: () => void): void;
  /** Ends the period and drops the pending call. */
  cancel: () => void;
}

/** Runs the first call at once. Of all further calls in the period, only the last one runs, at its end. */
export function throttle(period: number): Throttle {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let waiting: (() => void) | undefined;

  const start = (run: () => void) => {
    timer = setTimeout(() => {
      timer = undefined;
      const next = waiting;
      waiting = undefined;
      if (next) start(next);
    }, period);
    run();
  };
  const throttled = (run: () => void) => {
    if (timer === undefined) start(run);
    else waiting = run;
  };
  throttled.cancel = () => {
    clearTimeout(timer);
    timer = undefined;
    waiting = undefined;
  };
  return throttled;
}
