import { NAV } from '@/constants/navigation';
import { mergedTranslator } from '@/localisation';
import { NavigationService } from '@/routing/NavigationService';
import { LogLevel } from '@/runtime/LogService';
import type { PaymentReturn } from '@/services/checkout/returnUrls';
import { underActivityIndicator } from '@/services/http/activityIndicator';
import { statusOf } from '@/services/http/client';
import { HttpStatusCode } from '@/services/http/faults';
import { store } from '@/store';
import { loggedIn } from '@/store/authentication/loginStatus';
import { askToSignInAgain, clearPaymentErrorState, isOrderOpen, resumePayment } from '@/store/checkout';
import { addToast } from '@/store/toasts';

export async function openBag(): Promise<void> {
  await NavigationService.NavigationReady.current?.promise;
  NavigationService.navigate(NAV.STACKS.CART_STACK, { screen: NAV.KEYS.CART });
}

/**
 * Finishes an order when the customer returns from a payment page. Opens the confirmation, or the bag with the reason
 * why the order failed, or the sign-in if the session has ended. Rejects while the shop can't be reached.
 */
export async function endPayment(back: PaymentReturn): Promise<void> {
  await NavigationService.NavigationReady.current?.promise;
  const { dispatch, getState } = store;
  const askAgain = () => dispatch(askToSignInAgain(mergedTranslator.t('checkout.errors.signedOutWhilePaying')));
  if (!loggedIn(getState())) {
    askAgain();
    return;
  }
  const outcome = await underActivityIndicator(() => dispatch(resumePayment(back))).catch((error: unknown) => {
    const status = statusOf(error) ?? 500;
    if (status >= 500) throw error;
    // The shop doesn't know the order, or it belongs to another customer: treat it as if there were none.
    return status === HttpStatusCode.Unauthorized ? 'signed out' : undefined;
  });
  if (outcome === 'signed out') {
    askAgain();
    return;
  }
  if (outcome ? outcome.state !== 'refused' : isOrderOpen(getState())) return;
  await openBag();
  // Without an outcome there was no open order: it was paid or cancelled before, perhaps in another window.
  const text = outcome?.state === 'refused' ? outcome.text : mergedTranslator.t('checkout.errors.paymentHasEnded');
  dispatch(addToast('CheckoutSlice', text, undefined, LogLevel.Info));
  dispatch(clearPaymentErrorState());
}
