import { isAndroid } from '@/constants/device';
import { mergedTranslator } from '@/localisation';
import { canOpenUrl, openUrl } from '@/platform/links';

/** Has the phone call customer service; iOS asks first. Nothing happens on devices that can't call. */
export async function callCustomerService(): Promise<void> {
  const number = mergedTranslator.t('profile.help.customerServiceNumber');
  const address = `${isAndroid() ? 'tel' : 'telprompt'}:${number}`;
  if (await canOpenUrl(address)) await openUrl(address).catch(() => undefined);
}
