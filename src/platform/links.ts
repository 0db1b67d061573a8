import { Linking } from 'react-native';

import { postponeRestart } from './outsideFlow';

export function onOpenedUrl(listener: (event: { url: string }) => void): () => void {
  const subscription = Linking.addEventListener('url', (event) => {
    postponeRestart();
    listener(event);
  });
  return () => subscription.remove();
}

export function getLaunchUrl(): Promise<string | null> {
  return Linking.getInitialURL();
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
