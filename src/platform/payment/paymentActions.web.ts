import { outsideFlow } from '../outsideFlow';
import { startParameter } from '../startParameters';
import type { PaymentAction, PaymentConfiguration } from './paymentTypes';

/** The app's page, with what its address says about the device. */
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
      page.searchParams.set('app', appAddress());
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
