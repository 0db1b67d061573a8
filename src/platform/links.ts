import { latestContext } from 'expo-updates';
import { Linking } from 'react-native';

import { postponeRestart } from './outsideFlow';

export function onOpenedUrl(listener: (event: { url: string }) => void): () => void {
  const subscription = Linking.addEventListener('url', (event) => {
    postponeRestart();
    listener(event);
  });
  return () => subscription.remove();
}

/**
 * Returns the link that launched the app. After a restart for an update, the system still returns this link, although
 * the app has already opened it. `config/withOpenedLinks.js` removes old links when Android restores the app.
 */
export async function getLaunchUrl(): Promise<string | null> {
  if (latestContext.restartCount > 0) return null;
  const url = await Linking.getInitialURL();
  if (url) postponeRestart();
  return url;
}

/** Opens a URL with the app that handles it. Rejects if there is none. */
export async function openUrl(url: string): Promise<void> {
  await Linking.openURL(url);
}

/**
 * Returns whether an app can open the URL. Use it only for web pages and the schemes declared in app.config.ts: for all
 * others, phones return false even if a suitable app is installed.
 */
export function canOpenUrl(url: string): Promise<boolean> {
  return Linking.canOpenURL(url).catch(() => false);
}

export function openAppSettings(): Promise<void> {
  return Linking.openSettings();
}
