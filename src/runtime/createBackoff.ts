import { timeSince } from '@/platform/clock';

const FIRST_MS = 2000;
const LONGEST_MS = 30_000;

/**
 * Exponential backoff for automatic retries. Each call returns the delay before the next attempt, in milliseconds. The
 * first `free` attempts have no delay, and no delay exceeds `longest`. If there is no call for a minute after a delay
 * has ended, the next call starts again with the first attempt.
 */
export function createBackoff(free = 0, longest = LONGEST_MS): () => number {
  let tries = 0;
  let last = -Infinity;
  let pause = 0;
  return () => {
    if (timeSince(last) > pause + 2 * LONGEST_MS) tries = 0;
    tries += 1;
    pause = tries <= free ? 0 : Math.min(FIRST_MS * 2 ** (tries - free - 1), longest);
    last = Date.now();
    return pause;
  };
}
