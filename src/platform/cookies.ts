import { requireNativeModule } from 'expo';
import { type TurboModule, TurboModuleRegistry } from 'react-native';

import { answerInTime } from './fetchInTime';

interface Networking extends TurboModule {
  clearCookies?(done: (hadAny: boolean) => void): void;
}

const clearRequestCookies = () =>
  new Promise<void>((resolve) => {
    const networking = TurboModuleRegistry.get<Networking>('Networking');
    if (networking?.clearCookies) networking.clearCookies(() => resolve());
    else resolve();
  });

/** Empties the cookie store that all requests of the app share. */
export const clearCookies = (): Promise<void> =>
  // Android never answers while its web view is missing, as during an update. No session could open then.
  answerInTime(clearRequestCookies(), 2000).catch(() => undefined);

/**
 * Forgets what pages inside the app have kept: their cookies, which iOS stores apart, and their local
 * storage. Starts the web views, so it takes a moment.
 */
export const clearWebPages = (): Promise<void> =>
  answerInTime(requireNativeModule<{ clear: () => Promise<void> }>('WebData').clear());
