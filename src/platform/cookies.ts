import { requireNativeModule } from 'expo';
import { type TurboModule, TurboModuleRegistry } from 'react-native';

import { withTimeout } from './fetchInTime';

interface Networking extends TurboModule {
  clearCookies?(done: (hadAny: boolean) => void): void;
}

const clearRequestCookies = () =>
  new Promise<void>((resolve) => {
    const networking = TurboModuleRegistry.get<Networking>('Networking');
    if (networking?.clearCookies) networking.clearCookies(() => resolve());
    else resolve();
  });

/** Clears the cookie store that all requests of the app share. */
export const clearCookies = (): Promise<void> =>
  // Android never answers while its web view is missing, for example during an update. Without this timeout, no session
  // could be opened then.
  withTimeout(clearRequestCookies(), 2000).catch(() => undefined);

/**
 * Clears the cookies and the local storage of web pages inside the app. iOS keeps these cookies in a separate store.
 * Clearing the data starts the web views, which takes a moment.
 */
export const clearWebPages = (): Promise<void> =>
  withTimeout(requireNativeModule<{ clear: () => Promise<void> }>('WebData').clear());
