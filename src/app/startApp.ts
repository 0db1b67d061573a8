import { StorageKeys } from '@/config/storageKeys';
import { onAppStateChange } from '@/platform/appState';
import { userAgent } from '@/platform/device';
import { loadMotion } from '@/platform/GestureRoot';
import { setItem } from '@/platform/keyValueStore';
import { onOpenedUrl } from '@/platform/links';
import { enablePush } from '@/platform/marketingPush';
import { followSettings, notifyAppReady } from '@/platform/otaUpdates';
import { onVendorPushClick } from '@/platform/push';
import { LogService } from '@/runtime/LogService';
import { QAV } from '@/runtime/QAV';
import { store } from '@/store';
import { appStarted } from '@/store/appConfig';

import { _handleAppStateChange } from './foreground';
import { _handleOpenURL } from './openedLinks';
import { followOtherTabs } from './otherTabs';
import { handleXPush, listenForPushTaps } from './pushTaps';
import { initializeApp, stopStartupRetries } from './startUp';

async function rememberUserAgent(): Promise<void> {
  try {
    await setItem(StorageKeys.UserAgent, await userAgent());
  } catch (error) {
    LogService.info('UserAgent', 'The user agent could not be stored', error);
  }
}

/** Runs when the root view has mounted. Returns its clean-up function. */
export function startApp(): () => void {
  const stops = [onVendorPushClick(({ xp_message }) => handleXPush(xp_message))];
  let isStopped = false;

  notifyAppReady();
  stops.push(enablePush(), onOpenedUrl(_handleOpenURL), onAppStateChange(_handleAppStateChange), followSettings());
  store.dispatch(appStarted());

  void initializeApp().then(() => {
    if (isStopped) return;
    // Load the product pages' animation library in advance, but give the home screen's content time to load first.
    const ahead = setTimeout(loadMotion, 1000);
    stops.push(() => clearTimeout(ahead));
    stops.push(listenForPushTaps(), followOtherTabs());
    void rememberUserAgent();
  });

  return () => {
    isStopped = true;
    stopStartupRetries();
    stops.forEach((stop) => stop());
    // Android can close the app's window while the photo picker is open. The picker then never reports a result, so the
    // activity overlay would cover the next window for good.
    QAV.networkRequests.clear();
  };
}
