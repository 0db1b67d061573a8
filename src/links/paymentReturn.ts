import { ReturnURLs } from '@/services/checkout/returnUrls';

/** Whether a payment page has opened the app, and the result that it has put into the link. */
export function readPaymentReturn(url: string): { redirectResult?: string } | undefined {
  if (!Object.values(ReturnURLs).some((address) => url.includes(address))) return undefined;
  // The value of the first parameter, as it stands there.
  const query = url.slice(url.indexOf('?') + 1);
  return { redirectResult: url.includes('?') ? query.split('=')[1]?.split('&')[0] : undefined };
}
