/** Tries again at once after a failure, and fails with the last one. */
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
