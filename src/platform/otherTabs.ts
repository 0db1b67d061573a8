// Only a browser shows the app several times at once.

/** Calls the listener with the key of each stored value that another tab changes. Returns how to stop. */
export const onStoredElsewhere = (_listener: (key: string | null) => void): (() => void) => {
  return () => undefined;
};

export const restartTab = (): void => undefined;

/** Waits until no other tab does the work of that name, then does it. */
export const inOneTab = <Result>(_name: string, work: () => Promise<Result>): Promise<Result> => work();
