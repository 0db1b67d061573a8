/** Repeats a failed operation immediately, up to `tries` attempts in total. Rejects with the last error. */
export async function executeWithRetry<Result>(operation: () => Promise<Result>, tries = 3): Promise<Result> {
  let failure: unknown;
  for (let attempt = 0; attempt < tries; attempt += 1) {
    try {
      return await operation();
    } catch (error) {
      failure = error;
    }
  }
  throw failure;
}
