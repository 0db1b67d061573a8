import { requireNativeModule } from 'expo';
import { type TurboModule, TurboModuleRegistry } from 'react-native';

import { withTimeout } from './fetchWithTimeout';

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
  // On Android, this call never ends while the system's web view is being updated. Without the timeout, the app
  // couldn't open a session.
  withTimeout(clearRequestCookies(), 2000).catch(() => undefined);

/**
 * Clears the cookies and the local storage of web pages inside the app. On iOS, `clearCookies` doesn't reach these
 * cookies. Call this function only if needed: it is slow, because it starts the web views.
 */
export const clearWebPages = (): Promise<void> =>
  withTimeout(requireNativeModule<{ clear: () => Promise<void> }>('WebData').clear());
