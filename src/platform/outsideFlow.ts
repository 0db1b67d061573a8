import { timeSince } from './clock';

/**
 * Restarts stay blocked for this time after the customer has come back to the app. Steps such as fetching the tokens of
 * a sign-in may still be running.
 */
const AFTERWARDS_MS = 30_000;

let running = 0;
let lastEnd = -Infinity;

/** Prevents restarts of the app until the returned function is called. Use it on pages whose state must not be lost. */
export function preventRestart(): () => void {
  running += 1;
  return () => {
    running -= 1;
    lastEnd = Date.now();
  };
}

/**
 * Runs a step that the customer takes outside the app, such as a payment in the browser. Prevents restarts of the app
 * until the customer has returned with the result.
 */
export async function outsideFlow<Result>(work: () => Promise<Result>): Promise<Result> {
  const end = preventRestart();
  try {
    return await work();
  } finally {
    end();
  }
}

/**
 * Postpones restarts after a link or a push message has brought the customer back: a restart would lose the screen that
 * the link or the message opens.
 */
export function postponeRestart(): void {
  lastEnd = Date.now();
}

export const isInOutsideFlow = (): boolean => running > 0 || timeSince(lastEnd) < AFTERWARDS_MS;
