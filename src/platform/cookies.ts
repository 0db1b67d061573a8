import { requireNativeModule } from 'expo';
import { type TurboModule, TurboModuleRegistry } from 'react-native';

interface Networking extends TurboModule {
  clearCookies?(done: (hadAny: boolean) => void): void;
}

/** Empties the cookie store that all requests of the app share. */
export const clearCookies = (): Promise<void> =>
  new Promise((resolve) => {
    const networking = TurboModuleRegistry.get<Networking>('Networking');
    if (networking?.clearCookies) networking.clearCookies(() => resolve());
    else resolve();
  });

/**
 * Forgets what pages inside the app have kept: their cookies, which iOS stores apart, and their local
 * storage. Starts the web views, so it takes a moment.
 */
export const clearWebPages = (): Promise<void> =>
  requireNativeModule<{ clear: () => Promise<void> }>('WebData').clear();
