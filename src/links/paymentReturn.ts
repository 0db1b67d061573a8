import { type PaymentReturn, ReturnURLs } from '@/services/checkout/returnUrls';

/** Whether a payment page has opened the app, which one, and the result that it has put into the link. */
export function readPaymentReturn(url: string): PaymentReturn | undefined {
  const address = Object.values(ReturnURLs).find((one) => url.includes(one));
  if (!address) return undefined;
  // The value of the first parameter, as it stands there.
  const query = url.slice(url.indexOf('?') + 1);
  return { address, redirectResult: url.includes('?') ? query.split('=')[1]?.split('&')[0] : undefined };
}
