import { NavigationService } from '@/routing/NavigationService';
import { store } from '@/store';

const hasSession = () => store.getState().auth.appLaunchTokenLoaded;

/**
 * For links and push messages that launch the app. Waits for the navigation container and a session,
 * then closes the sign-in sheet, which would cover the opened screen.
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
