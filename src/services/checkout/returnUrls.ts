import { getBrand } from '@/config/brand';

const scheme = `qav${getBrand()}`;

/** Return URLs for payment pages. Only these links use the scheme `qavkestrine` or `qavtovrin`. */
export const ReturnURLs = {
  KLARNA: `${scheme}://KlarnaRedirectResult`,
  PAYPAL: `${scheme}://PaypalRedirectResult`,
} as const;

/** Result that a payment page adds to the link back to the app. */
export interface PaymentReturn {
  redirectResult?: string;
  /** One of `ReturnURLs`. It identifies the payment method. Missing if the payment component received the result. */
  address?: string;
}
