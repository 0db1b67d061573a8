import { AppState } from 'react-native';

import { onAppStateChange } from '../appState';

/**
 * Resolves once the app is in front. What the payment component draws inside our own activity can be opened and
 * closed only then: behind another app Android ends ours for it.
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
