const FIRST_MS = 2000;
const LONGEST_MS = 30_000;

/**
 * For whatever the app repeats by itself: gives the milliseconds to wait before the next try, more each
 * time. The first `free` tries of a row needn't wait; a row ends when nothing was tried for a while.
 */
export function growingPauses(free = 0): () => number {
  let tries = 0;
  let last = -Infinity;
  return () => {
    if (Date.now() - last > 2 * LONGEST_MS) tries = 0;
    tries += 1;
    const pause = tries <= free ? 0 : Math.min(FIRST_MS * 2 ** (tries - free - 1), LONGEST_MS);
    last = Date.now() + pause;
    return pause;
  };
}
