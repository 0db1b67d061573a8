import { restartSafely } from './outsideFlow';

export const restartTab = (isAllowed: () => boolean): void =>
  void restartSafely(() => window.location.reload(), isAllowed);

// Browsers offer locks on secure pages only, such as localhost. On other pages, tabs don't wait for each other.

export const inOneTab = <Result>(name: string, work: () => Promise<Result>): Promise<Result> =>
  'locks' in navigator ? navigator.locks.request(name, work) : work();

export const inOneTabIfFree = async <Result>(name: string, work: () => Promise<Result>): Promise<Result | undefined> =>
  'locks' in navigator
    ? navigator.locks.request(name, { ifAvailable: true }, (lock) => (lock ? work() : undefined))
    : work();
