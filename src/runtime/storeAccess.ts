import type { AppDispatch, RootState } from '@/store';

interface AppStore {
  dispatch: AppDispatch;
  getState: () => RootState;
}

let connected: AppStore | undefined;

/** Called once by the store's module: what lies below the store reaches it from here. */
export function connectStore(store: AppStore): void {
  connected = store;
}

export function appStore(): AppStore {
  if (!connected) throw new Error('The store is not there yet: load "@/store" first.');
  return connected;
}
