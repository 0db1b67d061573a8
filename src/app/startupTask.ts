import { LogService } from '@/runtime/LogService';
import { failureKindOf } from '@/services/http/client';

/**
 * A task that must succeed once per launch. A task also counts as done if a service has refused its request: the
 * service would refuse each repetition, too.
 */
export interface StartupTask {
  /** Runs the task unless it is done. Concurrent callers share one attempt. Resolves to false if a retry is needed. */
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
  let isDone = false;
  let running: Promise<boolean> | undefined;

  async function attempt(): Promise<boolean> {
    try {
      await work();
      isDone = true;
    } catch (error) {
      LogService.info(category, text, error);
      isDone = failureKindOf(error) === 'refused';
    }
    running = undefined;
    return isDone;
  }

  return {
    get: async () => isDone || (running ??= attempt()),
    renew: () => {
      isDone = false;
    },
  };
}
