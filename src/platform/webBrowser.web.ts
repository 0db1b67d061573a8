import { openUrl } from './links';
import type { BrowserLook } from './webBrowser';

export type { BrowserLook };

export async function isInAppBrowserAvailable(): Promise<boolean> {
  return true;
}

export async function openInAppBrowser(url: string, _look?: BrowserLook): Promise<void> {
  await openUrl(url);
}

export async function closeInAppBrowser(): Promise<void> {}
