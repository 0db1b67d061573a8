import { LogService } from '@/runtime/LogService';

/** Something from outside that the app needs once a start. */
export interface Need {
  /** Gets it unless it is there, one try at a time. Says whether it is there now; never rejects. */
  get(): Promise<boolean>;
  /** The next `get` gets it anew. */
  renew(): void;
}

export function need(name: string, work: () => Promise<unknown>): Need {
  let isThere = false;
  let running: Promise<boolean> | undefined;

  async function attempt(): Promise<boolean> {
    try {
      await work();
      isThere = true;
    } catch (error) {
      LogService.info('Start-up', `${name}: not yet`, error);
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
