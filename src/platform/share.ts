import { Share } from 'react-native';

import { os } from './os';

interface SharedContent {
  title?: string;
  message?: string;
  url?: string;
}

/** `app` names the target where the system tells it. */
export async function shareContent(content: SharedContent): Promise<{ app?: string; shared: boolean }> {
  const { title, message, url } = content;
  const text = [message, url].filter(Boolean).join(' ');
  // Android shares a text only, and takes the title for the subject of an e-mail.
  const answer = await Share.share(url && os === 'ios' ? { title, message, url } : { title, message: text }, {
    subject: title,
  });
  return {
    app: answer.action === Share.sharedAction ? (answer.activityType ?? undefined) : undefined,
    shared: answer.action === Share.sharedAction,
  };
}
