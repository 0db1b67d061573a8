import { Share } from 'react-native';

import { os } from './os';

interface SharedContent {
  title?: string;
  message?: string;
  url?: string;
}

/** Opens the share sheet. `app` is the app that the customer chose, if the system reports it. */
export async function shareContent(content: SharedContent): Promise<{ app?: string; shared: boolean }> {
  const { title, message, url } = content;
  const text = [message, url].filter(Boolean).join(' ');
  // Android shares text only, and uses the title as the subject of an e-mail.
  const answer = await Share.share(url && os === 'ios' ? { title, message, url } : { title, message: text }, {
    subject: title,
  });
  return {
    app: answer.action === Share.sharedAction ? (answer.activityType ?? undefined) : undefined,
    shared: answer.action === Share.sharedAction,
  };
}
