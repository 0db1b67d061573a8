import { closeInAppBrowser } from '@/platform/webBrowser';
import { NavigationService } from '@/routing/NavigationService';
import { store } from '@/store';

const hasSession = () => store.getState().auth.appLaunchTokenLoaded;

/**
 * Waits until a link or push message that launched the app can be opened: the navigation container is mounted and a
 * session exists. Then closes the in-app browser and the sign-in sheet, which would cover the opened screen.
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
  await closeInAppBrowser();
  await NavigationService.leaveSignIn();
}
