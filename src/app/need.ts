import { LogService } from '@/runtime/LogService';

/** Something that the app loads once per start. */
export interface Need {
  /** Loads it unless loaded; concurrent callers share one attempt. Resolves with success; never rejects. */
  get(): Promise<boolean>;
  /** Makes the next `get` load it again. */
  renew(): void;
}

/** A failure is logged under the category, as `text` if that says more than the name. */
export function need(
  name: string,
  work: () => Promise<unknown>,
  { category = 'AUTHENTICATION', text = `${name}: not yet` } = {},
): Need {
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
