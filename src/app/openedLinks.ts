import { getBrand } from '@/config/brand';
import { openLink } from '@/links/deepLinks';
import { isOwnLink } from '@/links/linking';
import { store } from '@/store';
import { returnUrls, updateKlarnaRedirectResult, updatePayPalRedirectResult } from '@/store/upcoming/checkout';

/** Value of the first query parameter, where payment pages put their result. */
function redirectResult(url: string): string | undefined {
  const query = url.slice(url.indexOf('?') + 1);
  return url.includes('?') ? query.split('=')[1]?.split('&')[0] : undefined;
}

/** Handles links opened while the app is running. */
export function onOpenedLink({ url }: { url: string }): void {
  const { KLARNA, PAYPAL } = returnUrls(getBrand());
  if (url.includes(KLARNA)) {
    store.dispatch(updateKlarnaRedirectResult(redirectResult(url)));
  } else if (url.includes(PAYPAL)) {
    store.dispatch(updatePayPalRedirectResult(redirectResult(url)));
  } else if (!isOwnLink(url)) {
    // Links of the app's own scheme are handled by the navigation container.
    void openLink(url);
  }
}
