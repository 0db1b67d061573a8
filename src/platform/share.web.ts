import { showActionSheet } from './dialogs';
import { systemText } from './systemText';

interface SharedContent {
  title?: string;
  message?: string;
  url?: string;
}

/** The phone's share sheet as an action sheet with the two targets that a browser always has. */
export async function shareContent(content: SharedContent): Promise<{ app?: string; shared: boolean }> {
  const text = [content.message, content.url].filter(Boolean).join(' ');
  const choice = await showActionSheet({
    title: content.title ?? content.message,
    options: [systemText('Copy', 'Copier'), systemText('E-mail', 'Courriel'), systemText('Cancel', 'Annuler')],
    cancelIndex: 2,
  });
  if (choice === 0) {
    await navigator.clipboard?.writeText(text).catch(() => undefined);
    return { app: 'copy', shared: true };
  }
  if (choice === 1) {
    const subject = encodeURIComponent(content.title ?? '');
    window.open(`mailto:?subject=${subject}&body=${encodeURIComponent(text)}`);
    return { app: 'mail', shared: true };
  }
  return { shared: false };
}
