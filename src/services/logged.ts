import { LogService } from '@/runtime/LogService';

/** Runs one operation; a failure is logged under the given text and passed on. */
export async function logged<Result>(category: string, text: string, work: () => Promise<Result>): Promise<Result> {
  try {
    return await work();
  } catch (error) {
    LogService.error(category, text, error);
    throw error;
  }
}
