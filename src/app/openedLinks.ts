import { openLink } from '@/links/deepLinks';
import { isOwnLink } from '@/links/linking';
import { whileOpening } from '@/links/newestOpening';
import { readPaymentReturn } from '@/links/paymentReturn';
import { store } from '@/store';
import { isOrderOpen, returnFromPaymentPage } from '@/store/checkout';

import { endPayment } from './endPayment';

/** Handles links opened while the app is running. */
export function _handleOpenURL({ url }: { url: string }): void {
  const payment = readPaymentReturn(url);
  const { dispatch, getState } = store;
  if (payment && isOrderOpen(getState())) {
    void dispatch(returnFromPaymentPage(payment));
  } else if (payment) {
    // The app may have restarted while the payment page was open. The order is then no longer in the Redux store.
    void endPayment(payment);
  } else if (!isOwnLink(url)) {
    // `AppNavigator` opens links with the app's own scheme.
    void whileOpening(openLink(url));
  }
}
