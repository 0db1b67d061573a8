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
import { sameCustomer } from '@/store/profile/customerOf';
import { addToast } from '@/store/toasts';

export async function openBag(): Promise<void> {
  await NavigationService.NavigationReady.current?.promise;
  NavigationService.navigate(NAV.STACKS.CART_STACK, { screen: NAV.KEYS.CART });
}

/**
 * Finishes an order when the customer returns from a payment page to an app that doesn't wait for it any more. Opens
 * the confirmation; or the bag, which holds the goods, or tells why the order has failed; or the sign-in if the
 * session has ended. The result waits for the next sign-in then.
 */
export async function endPayment(back: PaymentReturn): Promise<void> {
  const isAwaited = await rememberReturn(back);
  await NavigationService.NavigationReady.current?.promise;
  const { dispatch, getState } = store;
  const isWanted = sameCustomer(getState);
  // While a session that was refused is being ended, `loggedIn` still holds, but there is no customer any more.
  const isCustomer = !!getState().userProfile.customerID;
  const fate = isCustomer && (await underActivityIndicator(() => settleOrder(store)));
  if (!fate || !isWanted()) {
    if (isAwaited) dispatch(askToSignInAgain(mergedTranslator.t('checkout.errors.signedOutWhilePaying')));
    return;
  }
  if (fate.state === 'paid' || (fate.state === 'none' && isAwaited === undefined)) return;
  await openBag();
  await dispatch(getAllInfoForBasket());
  // It was paid or cancelled before, perhaps in another window.
  if (fate.state === 'none') {
    dispatch(
      addToast('CheckoutSlice', mergedTranslator.t('checkout.errors.paymentHasEnded'), undefined, LogLevel.Info),
    );
  }
}
