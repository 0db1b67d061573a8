import { showAlert } from './dialogs';
import { showPermissionSettings } from './permissions';
import { readBuildSettings } from './settings';
import { launchLink } from './startParameters';
import { systemText } from './systemText';
import { openedLinks } from './testEvents';

const ASK_AND_CALL = 'telprompt:';
const OUTSIDE = ['http:', 'https:', 'mailto:', 'tel:', 'sms:', ASK_AND_CALL];

function schemeOf(url: string): string {
  return (/^[a-z][a-z0-9+.-]*:/i.exec(url)?.[0] ?? '').toLowerCase();
}

function isOwnScheme(scheme: string): boolean {
  const { PROJECT = '', APP_ID = '' } = readBuildSettings();
  return [`${PROJECT}:`, `qav${PROJECT}:`, `${APP_ID}:`].includes(scheme);
}

export function onOpenedUrl(listener: (event: { url: string }) => void): () => void {
  return openedLinks.listen((url) => listener({ url }));
}

export async function getLaunchUrl(): Promise<string | null> {
  return launchLink;
}

/** Shows a prompt before calling, as iOS does. */
function askAndCall(number: string): void {
  showAlert(number, undefined, [
    { text: systemText('Cancel', 'Annuler'), style: 'cancel' },
    { text: systemText('Call', 'Appeler'), onPress: () => void window.open(`tel:${number}`, '_self') },
  ]);
}

/** Opens pages in a new tab. A link to the app itself is passed to the listeners of `onOpenedUrl`. */
export async function openUrl(url: string): Promise<void> {
  const scheme = schemeOf(url);
  if (isOwnScheme(scheme)) {
    openedLinks.send(url);
    return;
  }
  if (scheme === ASK_AND_CALL) {
    askAndCall(url.slice(ASK_AND_CALL.length));
    return;
  }
  if (!OUTSIDE.includes(scheme)) throw new Error(`Nothing on this device opens "${scheme}" addresses.`);
  const opened = window.open(url, '_blank');
  if (!opened) throw new Error('The browser did not open the page.');
  try {
    opened.opener = null;
  } catch {
    // The new window has navigated to another origin, which the browser protects from changes.
  }
}

export async function canOpenUrl(url: string): Promise<boolean> {
  const scheme = schemeOf(url);
  return OUTSIDE.includes(scheme) || isOwnScheme(scheme);
}

export async function openAppSettings(): Promise<void> {
  showPermissionSettings();
}
