import { timeSince } from './clock';

/** What follows a return, such as fetching the tokens of a sign-in, still belongs to it. */
const AFTERWARDS_MS = 30_000;

let running = 0;
let lastEnd = -Infinity;

/** Nothing restarts the app until the returned function is called. For a page whose loss would hurt. */
export function stayOpen(): () => void {
  running += 1;
  return () => {
    running -= 1;
    lastEnd = Date.now();
  };
}

/**
 * For a step that a customer takes outside the app, in the system's browser or another app, to come back
 * with its result: a sign-in, a payment. Nothing restarts the app meanwhile.
 */
export async function outsideFlow<Result>(work: () => Promise<Result>): Promise<Result> {
  const end = stayOpen();
  try {
    return await work();
  } finally {
    end();
  }
}

/** A link or a push message has brought the customer back: a restart would lose what it opens. */
export function cameBackForSomething(): void {
  lastEnd = Date.now();
}

export const isInOutsideFlow = (): boolean => running > 0 || timeSince(lastEnd) < AFTERWARDS_MS;
