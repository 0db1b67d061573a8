import { openLink } from '@/links/deepLinks';
import { isOwnLink } from '@/links/linking';
import { readPaymentReturn } from '@/links/paymentReturn';
import { store } from '@/store';
import { returnFromPaymentPage } from '@/store/checkout';

/** Handles links opened while the app is running. */
export function onOpenedLink({ url }: { url: string }): void {
  const payment = readPaymentReturn(url);
  if (payment) {
    void store.dispatch(returnFromPaymentPage(payment));
  } else if (!isOwnLink(url)) {
    // Links of the app's own scheme are handled by the navigation container.
    void openLink(url);
  }
}
