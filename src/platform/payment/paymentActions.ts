import { AdyenAction, type Configuration } from '@adyen/react-native';

import { outsideFlow } from '../outsideFlow';
import type { PaymentAction, PaymentConfiguration } from './paymentTypes';

let giveUp: (() => void) | undefined;

/**
 * Leads the customer through a payment's next step. Resolves with the result to hand to the shop, or with
 * nothing when the app has got it as an opened link or has hidden the step; rejects when it can't be taken.
 */
export function handlePaymentAction(
  action: PaymentAction,
  configuration: PaymentConfiguration,
): Promise<string | undefined> {
  // The vendor's promise never settles once the step has been hidden.
  const hidden = new Promise<undefined>((resolve) => {
    giveUp = () => resolve(undefined);
  });
  // The link back goes to the vendor's component and to the app: whoever is second finds the payment under way.
  const handled = async () => {
    const { details } = await AdyenAction.handle(action, configuration as Configuration);
    return (details as { redirectResult?: string } | undefined)?.redirectResult;
  };
  return outsideFlow(() => Promise.race([handled(), hidden]));
}

export function hidePaymentAction(isSuccess: boolean): void {
  if (!giveUp) return;
  giveUp();
  giveUp = undefined;
  AdyenAction.hide(isSuccess);
}
