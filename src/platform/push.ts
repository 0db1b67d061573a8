import * as Notifications from 'expo-notifications';

import { os } from './os';
import type { PushData } from './pushData';

export type { PushData };

// The system reports the tap that launched the app a second time, to the first listener.
let launchTap: string | undefined;

function dataOf(response: Notifications.NotificationResponse): PushData {
  const { content, trigger } = response.notification.request;
  // On iOS the content is empty unless the module's own push service sent it; the payload is always there.
  const payload = trigger && 'payload' in trigger ? trigger.payload : undefined;
  const data = content.data ?? payload ?? {};
  return os === 'ios' ? { ...data, userInteraction: 1 } : data;
}

/** The vendor's own messages are told apart by this field; they go to `onVendorPushClick` alone. */
const isVendorMessage = (data: PushData) => 'xp_message' in data;

export async function getLaunchNotification(): Promise<PushData | null> {
  const response = Notifications.getLastNotificationResponse();
  if (!response) return null;
  launchTap = response.notification.request.identifier;
  Notifications.clearLastNotificationResponse();
  const data = dataOf(response);
  return isVendorMessage(data) ? null : data;
}

export function onNotificationOpened(listener: (data: PushData, confirm?: () => void) => void): () => void {
  const subscription = Notifications.addNotificationResponseReceivedListener((response) => {
    if (response.notification.request.identifier === launchTap) return;
    const data = dataOf(response);
    if (!isVendorMessage(data)) listener(data, () => Notifications.clearLastNotificationResponse());
  });
  return () => subscription.remove();
}

export function onVendorPushClick(listener: (event: { xp_message: unknown }) => void): () => void {
  const subscription = Notifications.addNotificationResponseReceivedListener((response) => {
    const data = dataOf(response);
    if (isVendorMessage(data)) listener({ xp_message: data.xp_message });
  });
  return () => subscription.remove();
}

export async function hasNotificationPermission(): Promise<boolean> {
  return (await Notifications.getPermissionsAsync()).granted;
}

export async function requestNotificationPermission(): Promise<boolean> {
  return (await Notifications.requestPermissionsAsync()).granted;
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
