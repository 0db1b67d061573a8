import { openUrl } from './links';

export async function openInAppBrowser(url: string): Promise<void> {
  await openUrl(url);
}
