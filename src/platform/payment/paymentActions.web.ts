import { outsideFlow } from '../outsideFlow';
import type { PaymentAction, PaymentConfiguration } from './paymentTypes';

let giveUp: (() => void) | undefined;

/**
 * Leaves for the provider's page. The way back is a new start of the app, launched by the payment's return
 * address, so nothing resolves here unless the step is hidden.
 */
export function handlePaymentAction(
  { url = '' }: PaymentAction,
  _configuration: PaymentConfiguration,
): Promise<string | undefined> {
  const leave = () =>
    new Promise<undefined>((resolve, reject) => {
      giveUp = () => resolve(undefined);
      const page = new URL(url);
      // A browser can't open the app by its scheme: the page is told where the app is.
      page.searchParams.set('app', window.location.origin + window.location.pathname);
      // The browser's back button may bring this very page back, alive.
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
