import { LogService } from '@/runtime/LogService';

/** A task that must succeed once per launch. */
export interface StartupTask {
  /** Runs the task unless it has succeeded. Concurrent callers share one attempt. Resolves to false on failure. */
  get(): Promise<boolean>;
  /** Makes the next `get` run the task again, unless an attempt is still running. */
  renew(): void;
}

/** Creates a start-up task. Failures are logged under `category` with the message `text`. */
export function startupTask(
  name: string,
  work: () => Promise<unknown>,
  { category = 'AUTHENTICATION', text = `${name} failed` } = {},
): StartupTask {
  let isThere = false;
  let running: Promise<boolean> | undefined;

  async function attempt(): Promise<boolean> {
    try {
      await work();
      isThere = true;
    } catch (error) {
      LogService.info(category, text, error);
    }
    running = undefined;
    return isThere;
  }

  return {
    get: async () => isThere || (running ??= attempt()),
    renew: () => {
      isThere = false;
    },
  };
}
