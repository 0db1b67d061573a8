import type { BrowserLook } from './browserLook';
import { openUrl } from './links';

export async function isInAppBrowserAvailable(): Promise<boolean> {
  return true;
}

export async function openInAppBrowser(url: string, _look?: BrowserLook): Promise<void> {
  await openUrl(url);
}

export async function closeInAppBrowser(): Promise<void> {}
