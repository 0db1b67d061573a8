import { sendRecord } from './records';

let isEnabled = false;
let contactKey = '';

function report(name: string, fields: Record<string, unknown> = {}): void {
  sendRecord('marketingPush', { name, contactKey, isEnabled, ...fields });
}

export function enablePush(): void {
  isEnabled = true;
  report('push_enabled');
}

export async function isPushEnabled(): Promise<boolean> {
  return isEnabled;
}

export function setContactKey(key: string): void {
  contactKey = key;
  report('contact_key');
}

export function setAttribute(name: string, value: string): void {
  report('attribute', { attribute: name, value });
}
