export function onStoredElsewhere(listener: (key: string | null) => void): () => void {
  const tell = ({ key }: StorageEvent) => listener(key);
  window.addEventListener('storage', tell);
  return () => window.removeEventListener('storage', tell);
}

export const restartTab = (): void => window.location.reload();

/** Browsers offer locks on secure pages only, such as localhost. On other pages, `work` runs immediately. */
export const inOneTab = <Result>(name: string, work: () => Promise<Result>): Promise<Result> =>
  'locks' in navigator ? navigator.locks.request(name, work) : work();
