import { getBrand } from '@/config/brand';

const scheme = `qav${getBrand()}`;

/** Addresses on the app's own scheme to which payment pages return. */
export const ReturnURLs = {
  KLARNA: `${scheme}://KlarnaRedirectResult`,
  PAYPAL: `${scheme}://PaypalRedirectResult`,
} as const;

/** What a payment page has sent the customer back with. */
export interface PaymentReturn {
  redirectResult?: string;
  /** One of `ReturnURLs`, which names the way to pay. Unknown when the payment component has taken the answer. */
  address?: string;
}
