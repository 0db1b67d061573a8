import { isAndroid } from '@/constants/device';
import { openOutside } from '@/core/shared/openOutside';
import { mergedTranslator } from '@/localisation';

/** Calls customer service. iOS asks for confirmation first. Does nothing on devices that can't make calls. */
export async function callCustomerService(): Promise<void> {
  const number = mergedTranslator.t('profile.help.customerServiceNumber');
  await openOutside(`${isAndroid() ? 'tel' : 'telprompt'}:${number}`);
}
