import { os } from './os';
import { grantByDefault, readPermission, requestPermission } from './permissions';
import type { PushData } from './pushData';
import { device, pushTaps, vendorPushes } from './testEvents';

export type { PushData };

const asTapped = (data: PushData): PushData => (os === 'ios' ? { userInteraction: 1, ...data } : data);

export async function getLaunchNotification(): Promise<PushData | null> {
  return device.launchNotification && asTapped(device.launchNotification);
}

export function onNotificationOpened(listener: (data: PushData, confirm?: () => void) => void): () => void {
  return pushTaps.listen((data) => listener(asTapped(data)));
}

export function onVendorPushClick(listener: (event: { xp_message: unknown }) => void): () => void {
  return vendorPushes.listen((message) => listener({ xp_message: message }));
}

export async function hasNotificationPermission(): Promise<boolean> {
  return readPermission('notifications') === 'granted';
}

export async function requestNotificationPermission(): Promise<boolean> {
  // On iOS, the app requests this permission at launch. In a browser, every new tab would show the prompt again, so
  // grant the permission without a prompt.
  if (os === 'ios') grantByDefault('notifications');
  return (await requestPermission('notifications')) === 'granted';
}

/** Has no effect: a page receives no push messages. */
export const onPushToken = (_listener: (token: string) => void) => (): void => undefined;

/** Shows the count in the page's title, since a page has no app icon. */
export function setBadgeCount(count: number): void {
  const title = document.title.replace(/^\(\d+\) /, '');
  document.title = count > 0 ? `(${count}) ${title}` : title;
}
