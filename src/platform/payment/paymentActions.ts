import { AdyenAction, type Configuration } from '@adyen/react-native';

import { outsideFlow } from '../outsideFlow';
import { inFront } from './inFront';
import type { PaymentAction, PaymentConfiguration } from './paymentTypes';

let giveUp: (() => void) | undefined;

/**
 * Leads the customer through a payment's next step, which is closed as soon as it has ended. Resolves with the result
 * to hand to the shop, or with nothing when the app has got it as an opened link or has hidden the step; rejects when
 * it can't be taken.
 */
export function handlePaymentAction(
  action: PaymentAction,
  configuration: PaymentConfiguration,
): Promise<string | undefined> {
  // The vendor's promise never settles once the step has been hidden, nor when the customer leaves PayPal's or
  // Klarna's own app without an answer.
  const hidden = new Promise<undefined>((resolve) => {
    giveUp = () => resolve(undefined);
  });
  const own = giveUp;
  // The link back goes to the vendor's component and to the app: whoever is second finds the payment under way.
  const handled = async () => {
    await inFront();
    if (giveUp !== own) return undefined;
    const { details } = await AdyenAction.handle(action, configuration as Configuration);
    return (details as { redirectResult?: string } | undefined)?.redirectResult;
  };
  return outsideFlow(async () => {
    try {
      return await Promise.race([handled(), hidden]);
    } finally {
      if (giveUp === own) hidePaymentAction();
    }
  });
}

export function hidePaymentAction(): void {
  if (!giveUp) return;
  giveUp();
  giveUp = undefined;
  void inFront().then(() => AdyenAction.hide(true));
}
