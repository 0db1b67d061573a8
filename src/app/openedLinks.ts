import { getBrand } from '@/config/brand';
import { openLink } from '@/links/deepLinks';
import { isOwnLink } from '@/links/linking';
import { store } from '@/store';
import { returnUrls, updateKlarnaRedirectResult, updatePayPalRedirectResult } from '@/store/upcoming/checkout';

/** The value of the first parameter; payment pages put their result there. */
function redirectResult(url: string): string | undefined {
  const query = url.slice(url.indexOf('?') + 1);
  return url.includes('?') ? query.split('=')[1]?.split('&')[0] : undefined;
}

/** Links that other apps and pages open in this one, while it runs. */
export function onOpenedLink({ url }: { url: string }): void {
  const { KLARNA, PAYPAL } = returnUrls(getBrand());
  if (url.includes(KLARNA)) {
    store.dispatch(updateKlarnaRedirectResult(redirectResult(url)));
  } else if (url.includes(PAYPAL)) {
    store.dispatch(updatePayPalRedirectResult(redirectResult(url)));
  } else if (!isOwnLink(url)) {
    // The navigation container follows the app's own links.
    void openLink(url);
  }
}
