const CHANGE_TIMEOUT_MS = 10_000;

let latest: Promise<void> = Promise.resolve();
let unfinished = 0;
let lastWork: (() => void) | undefined;

function endChange(): void {
  unfinished -= 1;
  if (unfinished) return;
  lastWork?.();
  lastWork = undefined;
}

/** Runs the work once, after all changes in the queue. A later call replaces the work. */
export function runAfterChanges(work: () => void): void {
  // A change that has exceeded the timeout is no longer in the queue.
  if (unfinished) lastWork = work;
  else work();
}

/** Resolves when the work has succeeded or failed, or after `CHANGE_TIMEOUT_MS`. */
const ended = (work: Promise<unknown>) =>
  new Promise<void>((goOn) => {
    const timer = setTimeout(goOn, CHANGE_TIMEOUT_MS);
    const end = () => {
      clearTimeout(timer);
      goOn();
    };
    work.then(end, end);
  });

/**
 * Runs changes of the bag one after another, since each depends on the result of the previous one. For example, the
 * second of two quick taps on a product increases the quantity of the item that the first tap has added.
 */
export function runInBagQueue<Result>(work: () => Promise<Result>): Promise<Result> {
  unfinished += 1;
  const turn = latest.then(work);
  latest = latest.then(() => ended(turn)).then(endChange);
  return turn;
}
