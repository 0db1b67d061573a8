import { onAppStateChange } from './appState';
import { os } from './os';
import { hasNotificationPermission, onPushToken, requestNotificationPermission } from './push';
import { sendRecord } from './records';

// What the library of the marketing cloud would tell its own service: where this device is reached, and who has it.
let token: string | undefined;
/** Empty for a guest. Not known yet while the app starts: a customer's device must not pass for a guest's meanwhile. */
let contactKey: string | undefined;
let attributes: Record<string, string> = {};
let told = '';

export const isPushEnabled = (): Promise<boolean> => hasNotificationPermission();

async function report(): Promise<void> {
  const isEnabled = await isPushEnabled();
  if (contactKey === undefined) return;
  // Nobody who refuses messages has to be reached.
  const device = { isEnabled, token: isEnabled ? token : undefined, contactKey, attributes };
  const text = JSON.stringify(device);
  if (text === told) return;
  told = text;
  // Else messages for a customer who has signed out without network would go on coming.
  sendRecord('marketingPush', device, () => (told = ''));
}

const reportQuietly = () => void report().catch(() => undefined);

/** iOS asks the customer at the first start, Android on the home screen. Returns a function that ends the reports. */
export function enablePush(): () => void {
  const stops = [
    onPushToken((given) => {
      token = given;
      reportQuietly();
    }),
    // The customer may come back from the system's settings.
    onAppStateChange((state) => {
      if (state === 'active') reportQuietly();
    }),
  ];
  if (os === 'ios') requestNotificationPermission().then(reportQuietly, reportQuietly);
  else reportQuietly();
  return () => stops.forEach((stop) => stop());
}

/** After a sign-out the messages are a guest's. */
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
