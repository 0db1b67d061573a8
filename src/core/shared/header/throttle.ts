interface Throttle {
  (run: () => void): void;
  /** Discards the pending call. The next call runs immediately. */
  cancel: () => void;
}

/** Runs the first call immediately. Of further calls within `period`, only the last one runs, when `period` ends. */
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
