const PATIENCE_MS = 10_000;

let latest: Promise<unknown> = Promise.resolve();

/** Resolves when the work has succeeded or failed, and at the latest after `PATIENCE_MS`. */
const ended = (work: Promise<unknown>) =>
  new Promise<void>((goOn) => {
    const timer = setTimeout(goOn, PATIENCE_MS);
    const end = () => {
      clearTimeout(timer);
      goOn();
    };
    work.then(end, end);
  });

/**
 * Changes of the bag go to the shop one after another, each built on what the one before has left:
 * of two quick taps on a product the second raises the line that the first has made.
 */
export function inTurn<Result>(work: () => Promise<Result>): Promise<Result> {
  const turn = ended(latest).then(work);
  latest = turn;
  return turn;
}
