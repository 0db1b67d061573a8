import { LogService } from '@/runtime/LogService';

/**
 * Runs an operation. If it fails, logs the error with the given text and rethrows. Logs nothing if `isWanted` returns
 * false.
 */
export async function logged<Result>(
  category: string,
  text: string,
  work: () => Promise<Result>,
  isWanted = () => true,
): Promise<Result> {
  try {
    return await work();
  } catch (error) {
    if (isWanted()) LogService.error(category, text, error);
    throw error;
  }
}

/**
 * Resolves with true on success and false on failure; never rejects. Errors are lost here, so log them first, for
 * example with `logged`.
 */
export const succeeds = (work: Promise<unknown>): Promise<boolean> =>
  work.then(
    () => true,
    () => false,
  );
