import { store } from '@/store';

import { NavigationService } from './NavigationService';

const hasSession = () => store.getState().auth.appLaunchTokenLoaded;

/**
 * A link or message can launch the app: before the container is there no screen opens, and before the
 * start-up has a session the shop answers no request.
 */
export async function whenAppIsReady(): Promise<void> {
  await NavigationService.NavigationReady.current?.promise;
  if (hasSession()) return;
  await new Promise<void>((resolve) => {
    const stop = store.subscribe(() => {
      if (!hasSession()) return;
      stop();
      resolve();
    });
  });
}
