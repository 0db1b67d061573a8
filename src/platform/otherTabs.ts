// Browsers may show the app in several tabs. Phones never run it more than once at a time, so there is nothing to
// coordinate here.

/**
 * Calls the listener with the key of each stored value that another tab changes. Returns a function that removes the
 * listener.
 */
export const onStoredElsewhere = (_listener: (key: string | null) => void): (() => void) => {
  return () => undefined;
};

export const restartTab = (): void => undefined;

/** Runs `work` as soon as no other tab is running work with the same name. */
export const inOneTab = <Result>(_name: string, work: () => Promise<Result>): Promise<Result> => work();
