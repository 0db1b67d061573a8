import { pickLanguage } from './bestLanguage';
import { readBuildSettings } from './settings';
import { startParameter } from './startParameters';
import { uuid } from './uuid';

const DEVICE_ID_KEY = 'NODELETE_deviceId';

function readDeviceId(): string {
  const kept = window.localStorage.getItem(DEVICE_ID_KEY);
  if (kept) return kept;
  const made = uuid();
  window.localStorage.setItem(DEVICE_ID_KEY, made);
  return made;
}

export const deviceId: string = readDeviceId();
export const bundleId: string = readBuildSettings().APP_ID ?? '';
export const model: string = 'Browser';
export const osVersion: string = '';

export async function userAgent(): Promise<string> {
  return window.navigator.userAgent;
}

const chosenLanguage = startParameter('lang');

/** Returns the browser's languages, or the language given as `?lang=` in the address. */
export function preferredLanguageTags(): string[] {
  return chosenLanguage ? [chosenLanguage] : [...window.navigator.languages];
}

export function bestLanguage(tags: readonly string[]): string | undefined {
  return pickLanguage(preferredLanguageTags(), tags);
}
