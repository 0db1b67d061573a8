// Browsers may show the app in several tabs. Phones never run it more than once at a time, so there is nothing to
// coordinate here.

export const restartTab = (_isAllowed: () => boolean): void => undefined;

/** Runs `work` as soon as no other tab is running work with the same name. */
export const inOneTab = <Result>(_name: string, work: () => Promise<Result>): Promise<Result> => work();

/** The same, but resolves with undefined if any tab, this one included, is already running work with this name. */
export const inOneTabIfFree = async <Result>(_name: string, work: () => Promise<Result>): Promise<Result | undefined> =>
  work();
