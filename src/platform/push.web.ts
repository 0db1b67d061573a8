import { os } from './os';
import { allowUnasked, readPermission, requestPermission } from './permissions';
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
  // iOS asks at the first start. Here that would be in each new tab, before anything can be tried.
  if (os === 'ios') allowUnasked('notifications');
  return (await requestPermission('notifications')) === 'granted';
}

/** Nothing sends messages to a page. */
export const onPushToken = (_listener: (token: string) => void) => (): void => undefined;

/** A page has no icon to mark, so the count stands in its title. */
export function setBadgeCount(count: number): void {
  const title = document.title.replace(/^\(\d+\) /, '');
  document.title = count > 0 ? `(${count}) ${title}` : title;
}
