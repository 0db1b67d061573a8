import { AppState } from 'react-native';

import { onAppStateChange } from '../appState';

/**
 * Resolves once the app is in front. Only then may the payment component open or close views inside our activity: while
 * another app is in front, this would crash our app on Android.
 */
export const inFront = (): Promise<void> =>
  new Promise((resolve) => {
    if (AppState.currentState !== 'background') {
      resolve();
      return;
    }
    const stop = onAppStateChange((state) => {
      if (state === 'background') return;
      stop();
      resolve();
    });
  });
