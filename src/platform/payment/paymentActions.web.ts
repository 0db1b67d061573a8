import { outsideFlow } from '../outsideFlow';
import { startParameter } from '../startParameters';
import type { PaymentAction, PaymentConfiguration } from './paymentTypes';

/** Returns the app's address, with the parameters that describe the device. */
function appAddress(): string {
  const address = new URL(window.location.pathname, window.location.origin);
  for (const name of ['device', 'lang']) {
    const value = startParameter(name);
    if (value) address.searchParams.set(name, value);
  }
  return address.href;
}

let giveUp: (() => void) | undefined;

/**
 * Opens the provider's page in place of the app. The payment's return address then launches the app again, so the
 * promise resolves only if `hidePaymentAction` is called.
 */
export function handlePaymentAction(
  { url = '' }: PaymentAction,
  _configuration: PaymentConfiguration,
): Promise<string | undefined> {
  const leave = () =>
    new Promise<undefined>((resolve, reject) => {
      giveUp = () => resolve(undefined);
      const page = new URL(url);
      // A browser can't open the app by its URL scheme, so the provider's page needs the app's address.
      page.searchParams.set('app', appAddress());
      // If the customer presses the browser's back button, the browser may show this page again without reloading it.
      // The payment has no result in this case.
      window.addEventListener('pageshow', () => reject(new Error('The customer came back without a result.')), {
        once: true,
      });
      window.location.assign(page);
    });
  return outsideFlow(leave);
}

export function hidePaymentAction(): void {
  giveUp?.();
  giveUp = undefined;
}
