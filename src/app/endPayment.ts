import { NAV } from '@/constants/navigation';
import { mergedTranslator } from '@/localisation';
import { NavigationService } from '@/routing/NavigationService';
import { LogLevel } from '@/runtime/LogService';
import { rememberReturn } from '@/services/checkout/orderInProgress';
import type { PaymentReturn } from '@/services/checkout/returnUrls';
import { underActivityIndicator } from '@/services/http/activityIndicator';
import { store } from '@/store';
import { getAllInfoForBasket } from '@/store/cart';
import { askToSignInAgain, settleOrder } from '@/store/checkout';
import { sameCustomer } from '@/store/profile/currentCustomer';
import { addToast } from '@/store/toasts';

export async function openBag(): Promise<void> {
  await NavigationService.NavigationReady.current?.promise;
  NavigationService.navigate(NAV.STACKS.CART_STACK, { screen: NAV.KEYS.CART });
}

/**
 * Finishes an order when the customer returns from a payment page but the app no longer waits for that order, for
 * example after a restart. Shows the confirmation if the order is paid, otherwise the bag with a message. If the
 * customer who has paid is no longer signed in, opens the sign-in. The payment result stays stored, and this customer's
 * next sign-in finishes the order.
 */
export async function endPayment(paymentReturn: PaymentReturn): Promise<void> {
  const payerId = await rememberReturn(paymentReturn);
  await NavigationService.NavigationReady.current?.promise;
  const { dispatch, getState } = store;
  const isWanted = sameCustomer(getState);
  // Don't check `loggedIn` here: it is still true while an expired session is being closed.
  const { customerID } = getState().userProfile;
  const isCustomer = !!customerID && (!payerId || payerId === customerID);
  const outcome = isCustomer && (await underActivityIndicator(() => settleOrder(store)));
  if (!outcome || !isWanted()) {
    if (payerId) dispatch(askToSignInAgain(mergedTranslator.t('checkout.errors.signedOutWhilePaying')));
    return;
  }
  if (outcome.state === 'paid' || (outcome.state === 'none' && payerId === undefined)) return;
  await openBag();
  await dispatch(getAllInfoForBasket());
  // The order was already paid or cancelled, perhaps in another window.
  if (outcome.state === 'none') {
    dispatch(
      addToast('CheckoutSlice', mergedTranslator.t('checkout.errors.paymentHasEnded'), undefined, LogLevel.Info),
    );
  }
}
