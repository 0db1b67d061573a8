import { onAppStateChange } from './appState';
import { os } from './os';
import { hasNotificationPermission, onPushToken, requestNotificationPermission } from './push';
import { sendRecord } from './records';

// The data to report to the marketing cloud: the device's push token, and the customer who uses the device.
let token: string | undefined;
/**
 * The customer's key in the marketing cloud. Empty for a guest. Undefined while the app doesn't know yet who is signed
 * in. Don't report anything while the key is undefined: a customer's device could be registered as a guest's.
 */
let contactKey: string | undefined;
let attributes: Record<string, string> = {};
let lastReport = '';

export const isPushEnabled = (): Promise<boolean> => hasNotificationPermission();

async function report(): Promise<void> {
  const isEnabled = await isPushEnabled();
  if (contactKey === undefined) return;
  // The token isn't needed if the customer doesn't allow messages.
  const device = { isEnabled, token: isEnabled ? token : undefined, contactKey, attributes };
  const text = JSON.stringify(device);
  if (text === lastReport) return;
  lastReport = text;
  // Report again if this record is lost. Otherwise the device would still receive messages for a customer who has
  // signed out without network.
  sendRecord('marketingPush', device, () => (lastReport = ''));
}

const reportQuietly = () => void report().catch(() => undefined);

/**
 * Starts reporting this device to the marketing service, and returns a function that stops it. On iOS, this shows the
 * permission prompt at the first launch. On Android, the home screen shows it.
 */
export function enablePush(): () => void {
  const stops = [
    onPushToken((given) => {
      token = given;
      reportQuietly();
    }),
    // The customer may have changed the permission in the system's settings.
    onAppStateChange((state) => {
      if (state === 'active') reportQuietly();
    }),
  ];
  if (os === 'ios') requestNotificationPermission().then(reportQuietly, reportQuietly);
  else reportQuietly();
  return () => stops.forEach((stop) => stop());
}

/** Reports to the marketing cloud that a guest uses the device. */
export function forgetContact(): void {
  contactKey = '';
  attributes = {};
  reportQuietly();
}

export function setContactKey(key: string): void {
  contactKey = key;
  reportQuietly();
}

export function setAttribute(name: string, value: string): void {
  attributes = { ...attributes, [name]: value };
  reportQuietly();
}
