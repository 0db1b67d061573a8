export const restartTab = (): void => window.location.reload();

// Browsers offer locks on secure pages only, such as localhost. On other pages, tabs don't wait for each other.

export const inOneTab = <Result>(name: string, work: () => Promise<Result>): Promise<Result> =>
  'locks' in navigator ? navigator.locks.request(name, work) : work();

export async function isRunningInOneTab(name: string): Promise<boolean> {
  if (!('locks' in navigator)) return false;
  const { held = [] } = await navigator.locks.query();
  return held.some((lock) => lock.name === name);
}
