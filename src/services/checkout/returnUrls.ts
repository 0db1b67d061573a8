import { getBrand } from '@/config/brand';

const scheme = `qav${getBrand()}`;

/** Addresses on the app's own scheme to which payment pages return. */
export const ReturnURLs = {
  KLARNA: `${scheme}://KlarnaRedirectResult`,
  PAYPAL: `${scheme}://PaypalRedirectResult`,
} as const;
