import { openLink } from '@/links/deepLinks';
import { isOwnLink } from '@/links/linking';
import { readPaymentReturn } from '@/links/paymentReturn';
import { store } from '@/store';
import { returnFromPaymentPage } from '@/store/checkout';
import { addToastI18n } from '@/store/toasts';

import { endPayment } from './endPayment';

/** Handles links opened while the app is running. */
export function _handleOpenURL({ url }: { url: string }): void {
  const payment = readPaymentReturn(url);
  const { dispatch, getState } = store;
  if (payment && getState().checkoutSlice.stage === 'none') {
    // This run has no order that waits for the result. An earlier run may have left one.
    endPayment(payment).catch((error: unknown) => dispatch(addToastI18n('CheckoutSlice', 'endPayment', error)));
  } else if (payment) {
    void dispatch(returnFromPaymentPage(payment));
  } else if (!isOwnLink(url)) {
    // Links of the app's own scheme are handled by the navigation container.
    void openLink(url);
  }
}
