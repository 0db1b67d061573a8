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
 * For a customer whom a payment page has sent back: leads to the confirmation, to the bag with the reason, or to the
 * sign-in when the session has ended meanwhile. Rejects while the shop can't be reached.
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
    // An order that the shop doesn't know, or that is somebody else's, is none.
    return status === HttpStatusCode.Unauthorized ? 'signed out' : undefined;
  });
  if (outcome === 'signed out') {
    askAgain();
    return;
  }
  if (outcome ? outcome.state !== 'refused' : isOrderOpen(getState())) return;
  await openBag();
  // An order that was paid or given up before, say in another window, is no longer there.
  const text = outcome?.state === 'refused' ? outcome.text : mergedTranslator.t('checkout.errors.paymentHasEnded');
  dispatch(addToast('CheckoutSlice', text, undefined, LogLevel.Info));
  dispatch(clearPaymentErrorState());
}
