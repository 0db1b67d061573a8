import { AdyenAction, type Configuration } from '@adyen/react-native';

import { outsideFlow } from '../outsideFlow';
import type { PaymentAction, PaymentConfiguration } from './paymentTypes';
import { whenAppIsActive } from './whenAppIsActive';

let giveUp: (() => void) | undefined;

/**
 * Opens the next step of a payment, such as the provider's page, and closes the step at the end. Resolves with the
 * result for the shop. The result is undefined if the app receives it through an opened link instead, or if
 * `hidePaymentAction` was called. Rejects if the step fails.
 */
export function handlePaymentAction(
  action: PaymentAction,
  configuration: PaymentConfiguration,
): Promise<string | undefined> {
  // `hidePaymentAction` resolves this promise. The vendor's promise never settles if the step is hidden, or if the
  // customer leaves PayPal's or Klarna's app without paying.
  const hidden = new Promise<undefined>((resolve) => {
    giveUp = () => resolve(undefined);
  });
  const own = giveUp;
  // Both the vendor's component and the app receive the link from the payment page. `returnFromPaymentPage` processes
  // the first result and ignores the second.
  const handled = async () => {
    await whenAppIsActive();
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
  void whenAppIsActive().then(() => AdyenAction.hide(true));
}
