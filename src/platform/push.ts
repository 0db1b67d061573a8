import * as Notifications from 'expo-notifications';

import { getItem, setItem } from './keyValueStore';
import { os } from './os';
import { cameBackForSomething } from './outsideFlow';
import type { PushData } from './pushData';

export type { PushData };

// Without an answer the system drops what arrives while the app is open. The number on the icon is the app's own.
Notifications.setNotificationHandler({
  handleNotification: async () => ({
    shouldShowBanner: true,
    shouldShowList: true,
    shouldPlaySound: false,
    shouldSetBadge: false,
  }),
});

// iOS may report the tap that launched the app a second time, to whoever listens by then.
let launchTap: string | undefined;

/** A later message may replace an earlier one and have its identifier. */
const tapOf = ({ notification }: Notifications.NotificationResponse) =>
  `${notification.request.identifier} ${notification.date}`;

function dataOf(response: Notifications.NotificationResponse): PushData {
  const { content, trigger } = response.notification.request;
  // On iOS the content is empty unless the module's own push service sent it; the payload is always there.
  const payload = trigger && 'payload' in trigger ? trigger.payload : undefined;
  const data = content.data ?? payload ?? {};
  return os === 'ios' ? { ...data, userInteraction: 1 } : data;
}

/** The vendor's own messages are told apart by this field; they go to `onVendorPushClick` alone. */
const isVendorMessage = (data: PushData) => 'xp_message' in data;

// Customers who sign out keep it.
const LAST_LAUNCH_TAP = 'NODELETE_lastLaunchTap';

/** The tap that launched the app comes before anybody listens, and waits until it is taken. */
async function takeLaunchTap(isWanted: (data: PushData) => boolean): Promise<PushData | null> {
  const response = Notifications.getLastNotificationResponse();
  const data = response && dataOf(response);
  if (!data || !isWanted(data)) return null;
  const tap = tapOf(response);
  launchTap = tap;
  Notifications.clearLastNotificationResponse();
  // Android reports it again when the customer comes back, by the list of recent apps, to an app that it has ended.
  if ((await getItem(LAST_LAUNCH_TAP)) === tap) return null;
  await setItem(LAST_LAUNCH_TAP, tap);
  cameBackForSomething();
  return data;
}

export const getLaunchNotification = (): Promise<PushData | null> => takeLaunchTap((data) => !isVendorMessage(data));

function onTap(listener: (data: PushData) => void): () => void {
  const subscription = Notifications.addNotificationResponseReceivedListener((response) => {
    if (tapOf(response) === launchTap) return;
    cameBackForSomething();
    listener(dataOf(response));
  });
  return () => subscription.remove();
}

export function onNotificationOpened(listener: (data: PushData, confirm?: () => void) => void): () => void {
  return onTap((data) => {
    if (!isVendorMessage(data)) listener(data, () => Notifications.clearLastNotificationResponse());
  });
}

/** Tells of the tap that launched the app, too. */
export function onVendorPushClick(listener: (event: { xp_message: unknown }) => void): () => void {
  const tell = ({ xp_message }: PushData) => listener({ xp_message });
  const stop = onTap((data) => {
    if (!isVendorMessage(data)) return;
    Notifications.clearLastNotificationResponse();
    tell(data);
  });
  takeLaunchTap(isVendorMessage).then(
    (data) => data && tell(data),
    () => undefined,
  );
  return stop;
}

export async function hasNotificationPermission(): Promise<boolean> {
  return (await Notifications.getPermissionsAsync()).granted;
}

let question: Promise<unknown> | undefined;

/** Asks once in a run: Android would ask again whoever has just refused, and for the last time. */
export async function requestNotificationPermission(): Promise<boolean> {
  question ??= Notifications.requestPermissionsAsync();
  try {
    await question;
  } catch (error) {
    question = undefined;
    throw error;
  }
  return hasNotificationPermission();
}

/** Tells where push messages reach this device, now and whenever that changes. */
export function onPushToken(listener: (token: string) => void): () => void {
  const subscription = Notifications.addPushTokenListener(({ data }) => listener(String(data)));
  // The listener hears the answer, too. Without network it comes later; a build without Firebase gets none on Android.
  Notifications.getDevicePushTokenAsync().catch(() => undefined);
  return () => subscription.remove();
}

async function changeBadge(count: number): Promise<void> {
  // Setting 0 also removes the messages that wait for the customer.
  if ((await Notifications.getBadgeCountAsync()) !== count) await Notifications.setBadgeCountAsync(count);
}

export function setBadgeCount(count: number): void {
  changeBadge(count).catch(() => undefined);
}
