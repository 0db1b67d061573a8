import { Share } from 'react-native';

interface SharedContent {
  title?: string;
  message?: string;
  url?: string;
}

/** `app` names the target where the system tells it. */
export async function shareContent(content: SharedContent): Promise<{ app?: string; shared: boolean }> {
  const { title, message, url } = content;
  const answer = await Share.share(url ? { title, message, url } : { title, message: message ?? '' });
  return {
    app: answer.action === Share.sharedAction ? (answer.activityType ?? undefined) : undefined,
    shared: answer.action === Share.sharedAction,
  };
}
