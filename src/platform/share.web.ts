import { showActionSheet } from './dialogs';
import { systemText } from './systemText';

interface SharedContent {
  title?: string;
  message?: string;
  url?: string;
}

/**
 * Copies a text. Browsers offer `navigator.clipboard` on secure pages only, so it is missing when a phone's browser
 * loads the app from a developer's computer.
 */
async function copy(text: string) {
  if (navigator.clipboard) return navigator.clipboard.writeText(text).catch(() => undefined);
  const field = document.body.appendChild(document.createElement('textarea'));
  field.value = text;
  field.select();
  document.execCommand('copy');
  field.remove();
}

/** Replaces the phone's share sheet by an action sheet with the two targets that every browser has. */
export async function shareContent(content: SharedContent): Promise<{ app?: string; shared: boolean }> {
  const text = [content.message, content.url].filter(Boolean).join(' ');
  const choice = await showActionSheet({
    title: content.title ?? content.message,
    options: [systemText('Copy', 'Copier'), systemText('E-mail', 'Courriel'), systemText('Cancel', 'Annuler')],
    cancelIndex: 2,
  });
  if (choice === 0) {
    await copy(content.url ?? text);
    return { app: 'copy', shared: true };
  }
  if (choice === 1) {
    const subject = encodeURIComponent(content.title ?? '');
    window.open(`mailto:?subject=${subject}&body=${encodeURIComponent(text)}`);
    return { app: 'mail', shared: true };
  }
  return { shared: false };
}
