import type { PaymentData, RedirectAction } from '@/domain/order';
import { mergedTranslator } from '@/localisation';
import { getGiftCardsOnBasket } from '@/services/cart/basketLines';
import { rememberReturn } from '@/services/checkout/orderInProgress';
import type { PaymentReturn } from '@/services/checkout/returnUrls';

import type { AppThunk } from '..';
import { fetchUserBaskets } from '../cart/reading';
import { clearPaymentErrors } from '../older/checkoutPaymentActions';
import { paymentRefused, stageReached } from '../orderStage';
import { sameCustomer } from '../profile/customerOf';
import type { Bill } from './bill';
import { settleOrder, textOf } from './openOrder';
import { areGiftCardsMissing, isRedirect, placeOrder, undo } from './placement';
import { reportOrder } from './reports';
import { selectBill } from './selectors';
import { askToSignInAgain } from './sessionEnd';

export type PaymentOutcome =
  | { state: 'placed' }
  | { state: 'redirect'; action: RedirectAction }
  | { state: 'refused'; text: string }
  | { state: 'unknown' }
  | { state: 'busy' };

const pay =
  (payment: Parameters<typeof placeOrder>[0]): AppThunk<Promise<PaymentOutcome>> =>
  async (dispatch, getState) => {
    const answer = await dispatch(placeOrder(payment));
    if (placeOrder.rejected.match(answer)) {
      if (answer.meta.condition) return { state: 'busy' };
      if (getState().checkoutSlice.stage === 'unknown') return { state: 'unknown' };
      return { state: 'refused', text: answer.payload ?? '' };
    }
    const { order, accepted, redirectAction } = answer.payload;
    if (redirectAction) return { state: 'redirect', action: redirectAction };
    if (accepted) reportOrder({ dispatch, getState }, order, accepted);
    return { state: 'placed' };
  };

/**
 * Orders the bag and pays with what the payment component has submitted, besides the gift cards. `shown` is the
 * bill that the component was opened for; without one, the bag as it stands.
 */
export const payWithComponent =
  (data: PaymentData, shown?: Bill): AppThunk<Promise<PaymentOutcome>> =>
  (dispatch, getState) =>
    dispatch(pay({ way: isRedirect(data) ? 'redirect' : 'card', data, shown: shown ?? selectBill(getState()) }));

/** Orders a bag that gift cards or discounts pay for. */
export const placeOrderWithGiftCard = (): AppThunk<Promise<PaymentOutcome>> => (dispatch, getState) => {
  dispatch(clearPaymentErrors());
  return dispatch(pay({ way: 'giftCards', shown: selectBill(getState()) }));
};

/** The customer is back from Klarna or PayPal, with the result in the link that has opened the app. */
export const returnFromPaymentPage =
  (back: PaymentReturn): AppThunk<Promise<PaymentOutcome>> =>
  async (dispatch, getState) => {
    const store = { dispatch, getState };
    const { stage, order } = getState().checkoutSlice;
    if (stage !== 'redirected') return { state: 'busy' };
    const isWanted = sameCustomer(getState);
    const askAgain = (): PaymentOutcome => {
      dispatch(askToSignInAgain(mergedTranslator.t('checkout.errors.signedOutWhilePaying')));
      return { state: 'unknown' };
    };
    dispatch(stageReached('paying'));
    await rememberReturn(back);
    const fate = await settleOrder(store);
    if (!isWanted()) return askAgain();
    if (fate.state === 'paid') return { state: 'placed' };
    if (fate.state === 'unknown') return { state: 'unknown' };
    const giftCards = getGiftCardsOnBasket(order ?? undefined);
    await undo(store, giftCards);
    // The session may have ended only now, while the bag came back.
    if (!isWanted()) return askAgain();
    const reason = fate.state === 'cancelled' ? textOf(fate) : mergedTranslator.t('checkout.errors.paymentHasEnded');
    const text = areGiftCardsMissing(store, giftCards)
      ? mergedTranslator.t('checkout.errors.giftCardsTakenOff')
      : reason;
    dispatch(paymentRefused(text));
    return { state: 'refused', text };
  };

/**
 * The customer won't come back from the payment page with a result: the bag is theirs again, with its gift cards
 * when they stay on the payment step. Tells whether that has ended an order.
 */
export const giveUpPayment =
  ({ isStaying = false } = {}): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const { stage, order } = getState().checkoutSlice;
    if (stage !== 'redirected') return false;
    const { state } = await undo({ dispatch, getState }, isStaying ? getGiftCardsOnBasket(order ?? undefined) : []);
    if (getState().checkoutSlice.stage === 'cancelling') dispatch(stageReached('none'));
    return state === 'cancelled';
  };

/** The order is done: a new bag begins. */
export const clearOrderState = (): AppThunk => (dispatch, getState) => {
  if (getState().checkoutSlice.stage !== 'placed') return;
  dispatch(stageReached('none'));
  void dispatch(fetchUserBaskets(getState().userProfile.customerID ?? ''));
};
