import { NavigationService } from '@/routing/NavigationService';
import { store } from '@/store';

const hasSession = () => store.getState().auth.appLaunchTokenLoaded;

/**
 * A link or message can launch the app: before the container is there no screen opens, and before the
 * start-up has a session the shop answers no request. What it opens would stay out of sight below the
 * sign-in.
 */
export async function whenAppIsReady(): Promise<void> {
  await NavigationService.NavigationReady.current?.promise;
  if (!hasSession()) {
    await new Promise<void>((resolve) => {
      const stop = store.subscribe(() => {
        if (!hasSession()) return;
        stop();
        resolve();
      });
    });
  }
  await NavigationService.leaveSignIn();
}
