import { openLink } from '@/links/deepLinks';
import { isOwnLink } from '@/links/linking';
import { ReturnURLs } from '@/services/checkout/returnUrls';
import { store } from '@/store';
import { returnFromPaymentPage } from '@/store/checkout';

/** Value of the first query parameter, where payment pages put their result. */
function redirectResult(url: string): string | undefined {
  const query = url.slice(url.indexOf('?') + 1);
  return url.includes('?') ? query.split('=')[1]?.split('&')[0] : undefined;
}

/** Handles links opened while the app is running. */
export function onOpenedLink({ url }: { url: string }): void {
  if (Object.values(ReturnURLs).some((address) => url.includes(address))) {
    void store.dispatch(returnFromPaymentPage(redirectResult(url)));
  } else if (!isOwnLink(url)) {
    // Links of the app's own scheme are handled by the navigation container.
    void openLink(url);
  }
}
