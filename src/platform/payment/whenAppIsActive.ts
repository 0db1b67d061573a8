import { isInBackground, onAppStateChange } from '../appState';

/**
 * Resolves once the app is in front. Wait for this before you open or close a view of the payment component. Otherwise
 * the app crashes on Android if another app is in front.
 */
export const whenAppIsActive = (): Promise<void> =>
  new Promise((resolve) => {
    if (!isInBackground()) {
      resolve();
      return;
    }
    const stop = onAppStateChange((state) => {
      if (state === 'background') return;
      stop();
      resolve();
    });
  });
