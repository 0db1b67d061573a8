import { type PaymentReturn, ReturnURLs } from '@/services/checkout/returnUrls';

/** Reads the link with which a payment page returns to the app. Undefined for all other links. */
export function readPaymentReturn(url: string): PaymentReturn | undefined {
  const address = Object.values(ReturnURLs).find((one) => url.includes(one));
  if (!address) return undefined;
  const query = url.slice(url.indexOf('?') + 1);
  // `redirectResult` is the value of the first parameter, still URL-encoded.
  return { address, redirectResult: url.includes('?') ? query.split('=')[1]?.split('&')[0] : undefined };
}
