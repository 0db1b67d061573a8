import * as Notifications from 'expo-notifications';

import { getItem, setItem } from './keyValueStore';
import { os } from './os';
import { askForPermission, postponeRestart } from './outsideFlow';
import type { PushData } from './pushData';

export type { PushData };

// Without this handler, the system drops messages that arrive while the app is open.
Notifications.setNotificationHandler({
  handleNotification: async () => ({
    shouldShowBanner: true,
    shouldShowList: true,
    shouldPlaySound: false,
    // The app sets the number on its icon itself.
    shouldSetBadge: false,
  }),
});

// The tap that launched the app. iOS may report it a second time, to listeners that are added later.
let launchTap: string | undefined;

/**
 * Identifies a tap. Includes the date, since a later message may replace an earlier one and have the same identifier.
 */
const tapOf = ({ notification }: Notifications.NotificationResponse) =>
  `${notification.request.identifier} ${notification.date}`;

function dataOf(response: Notifications.NotificationResponse): PushData {
  const { content, trigger } = response.notification.request;
  // On iOS, `data` is null for push messages from other services than Expo's. The trigger contains their payload.
  const payload = trigger && 'payload' in trigger ? trigger.payload : undefined;
  const data = content.data ?? payload ?? {};
  return os === 'ios' ? { ...data, userInteraction: 1 } : data;
}

/** `onVendorPushClick` reports the push vendor's messages. `onNotificationOpened` reports all others. */
const isVendorMessage = (data: PushData) => 'xp_message' in data;

// The prefix keeps this value when the customer signs out.
const LAST_LAUNCH_TAP = 'NODELETE_lastLaunchTap';

/**
 * Returns the data of the tap that launched the app, but only once. This tap happens before there are any listeners, so
 * the system keeps it.
 */
async function takeLaunchTap(isWanted: (data: PushData) => boolean): Promise<PushData | null> {
  const response = Notifications.getLastNotificationResponse();
  const data = response && dataOf(response);
  if (!data || !isWanted(data)) return null;
  const tap = tapOf(response);
  launchTap = tap;
  Notifications.clearLastNotificationResponse();
  // If Android has killed the app, it reports this tap again when the customer reopens the app from the list of recent
  // apps.
  if ((await getItem(LAST_LAUNCH_TAP)) === tap) return null;
  await setItem(LAST_LAUNCH_TAP, tap);
  postponeRestart();
  return data;
}

export const getLaunchNotification = (): Promise<PushData | null> => takeLaunchTap((data) => !isVendorMessage(data));

function onTap(listener: (data: PushData) => void): () => void {
  const subscription = Notifications.addNotificationResponseReceivedListener((response) => {
    if (tapOf(response) === launchTap) return;
    postponeRestart();
    listener(dataOf(response));
  });
  return () => subscription.remove();
}

export function onNotificationOpened(listener: (data: PushData, confirm?: () => void) => void): () => void {
  return onTap((data) => {
    if (!isVendorMessage(data)) listener(data, () => Notifications.clearLastNotificationResponse());
  });
}

/** Calls the listener for each tapped message of the vendor, including the one that launched the app. */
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

async function showPrompt(): Promise<void> {
  const { getPermissionsAsync: read, requestPermissionsAsync: request } = Notifications;
  const { canAskAgain } = await read();
  // If `canAskAgain` is false, usually no prompt appears, so don't block restarts of the app. Request the permission
  // anyway: `canAskAgain` is also false after the customer has closed Android's prompt without an answer, and Android
  // then shows the prompt again.
  await (canAskAgain ? askForPermission(read, request) : request());
}

let question: Promise<unknown> | undefined;

/**
 * Shows the prompt only once per launch. Otherwise Android would immediately show it again, for the last time, to a
 * customer who has just refused.
 */
export async function requestNotificationPermission(): Promise<boolean> {
  question ??= showPrompt();
  try {
    await question;
  } catch (error) {
    question = undefined;
    throw error;
  }
  return hasNotificationPermission();
}

/** Calls the listener with the device's push token, and again whenever the token changes. */
export function onPushToken(listener: (token: string) => void): () => void {
  const subscription = Notifications.addPushTokenListener(({ data }) => listener(String(data)));
  // The listener above also receives the token that this call requests. Without network, the token arrives later. On
  // Android, builds without Firebase get no token.
  Notifications.getDevicePushTokenAsync().catch(() => undefined);
  return () => subscription.remove();
}

async function changeBadge(count: number): Promise<void> {
  // Don't set the same number again: setting 0 also removes all push messages that the customer hasn't opened yet.
  if ((await Notifications.getBadgeCountAsync()) !== count) await Notifications.setBadgeCountAsync(count);
}

export function setBadgeCount(count: number): void {
  changeBadge(count).catch(() => undefined);
}
