import { LogService } from '@/runtime/LogService';

/**
 * Runs one operation. A failure is logged under the given text, unless the result is no longer wanted, and passed on.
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

/** For whoever must never reject: whether the work succeeds. Let `logged` or a toast tell of its failure first. */
export const succeeds = (work: Promise<unknown>): Promise<boolean> =>
  work.then(
    () => true,
    () => false,
  );
