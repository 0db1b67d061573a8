import { processPushNotification, type PushPayload } from '@/links/pushMessages';
import { os } from '@/platform/os';
import { getLaunchNotification, onNotificationOpened, type PushData } from '@/platform/push';
import { NavigationService } from '@/routing/NavigationService';
import { LogService } from '@/runtime/LogService';
import { store } from '@/store';

const route = (payload: PushPayload) => void store.dispatch(processPushNotification(payload));

type Fields = Record<string, unknown>;

/** Handles a tapped message of the push vendor: an object on iOS, JSON text on Android. */
export function handleXPush(message: unknown): void {
  try {
    if (os === 'ios') {
      const { u, cid, campaign_name } = message as Fields;
      route(vendorPayload(u, cid, campaign_name));
    } else {
      const { url, campaignId, data } = JSON.parse(message as string) as Fields & { data?: Fields };
      route(vendorPayload(url, campaignId, data?.campaign_name));
    }
  } catch (error) {
    LogService.info('Push', 'A push message could not be read', error);
  }
}

function vendorPayload(link: unknown, campaignId: unknown, campaignName: unknown): PushPayload {
  return {
    utm_medium: 'apppush',
    utm_source: 'xtremepush',
    _od: link,
    utm_campaignID: campaignId,
    utm_campaign_name: campaignName,
  };
}

async function routeLaunchNotification(): Promise<void> {
  try {
    await NavigationService.NavigationReady.current?.promise;
    const data = await getLaunchNotification();
    if (data) route(data);
  } catch (error) {
    LogService.info('Push', 'The launching notification could not be read', error);
  }
}

export function onRemoteNotification(data: PushData, confirm?: () => void): void {
  // On iOS, `userInteraction` is 1 if the customer tapped the notification.
  if (os === 'ios' && Number(data.userInteraction) !== 1) return;
  route(data);
  confirm?.();
}

/** Opens the target of the notification that launched the app, and of each notification tapped from now on. */
export function listenForPushTaps(): () => void {
  void routeLaunchNotification();
  return onNotificationOpened(onRemoteNotification);
}
