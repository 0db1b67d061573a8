import { isAndroid } from '@/constants/device';
import { openOutside } from '@/core/shared/openOutside';
import { mergedTranslator } from '@/localisation';

/** Has the phone call customer service; iOS asks first. Nothing happens on devices that can't call. */
export async function callCustomerService(): Promise<void> {
  const number = mergedTranslator.t('profile.help.customerServiceNumber');
  await openOutside(`${isAndroid() ? 'tel' : 'telprompt'}:${number}`);
}
