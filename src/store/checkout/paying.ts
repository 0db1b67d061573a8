import type { PaymentData, RedirectAction } from '@/domain/order';
import { getGiftCardsOnBasket } from '@/services/cart/basketLines';
import { findOrderInProgress } from '@/services/checkout/orderInProgress';
import { isPaid } from '@/services/checkout/orders';
import type { PaymentReturn } from '@/services/checkout/returnUrls';

import type { AppThunk } from '..';
import { bagOfOrder, fetchProductsContent, fetchUserBaskets, readBasket } from '../cart/reading';
import { takeBasket } from '../cart/slice';
import { clearPaymentErrors } from '../older/checkoutPaymentActions';
import { orderResumed, stageReached } from '../orderStage';
import type { Bill } from './bill';
import { isRedirect, placeOrder, undo } from './placement';
import { reportOrder } from './reports';
import { selectBill, selectPlacedOrder } from './selectors';

export type PaymentOutcome =
  | { state: 'placed' }
  | { state: 'redirect'; action: RedirectAction }
  | { state: 'refused'; text: string }
  | { state: 'busy' };

const pay =
  (payment: Parameters<typeof placeOrder>[0]): AppThunk<Promise<PaymentOutcome>> =>
  async (dispatch, getState) => {
    const answer = await dispatch(placeOrder(payment));
    if (placeOrder.rejected.match(answer)) {
      return answer.meta.condition ? { state: 'busy' } : { state: 'refused', text: answer.payload ?? '' };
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
export const returnFromPaymentPage = (back: PaymentReturn): AppThunk<Promise<PaymentOutcome>> =>
  pay({ way: 'redirectBack', back });

/**
 * The same after a new start of the app, which the link itself may have caused: the order is the one that
 * the device remembers. Nothing happens when there is none.
 */
export const resumePayment =
  (back: PaymentReturn): AppThunk<Promise<PaymentOutcome | undefined>> =>
  async (dispatch, getState) => {
    const order = await findOrderInProgress(getState().userProfile.customerID ?? '');
    if (!order || getState().checkoutSlice.stage !== 'none') return undefined;
    if (isPaid(order)) {
      await readBasket({ dispatch, getState });
      return { state: 'placed' };
    }
    dispatch(orderResumed(order));
    await dispatch(takeBasket(async () => bagOfOrder(order)));
    await fetchProductsContent({ dispatch, getState }).catch(() => undefined);
    return dispatch(returnFromPaymentPage(back));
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
    const basket = await undo({ dispatch, getState }, isStaying ? getGiftCardsOnBasket(order ?? undefined) : []);
    // The order may have been paid all the same.
    if (selectPlacedOrder(getState())) return false;
    dispatch(stageReached('none'));
    return !!basket;
  };

/** The order is done: a new bag begins. */
export const clearOrderState = (): AppThunk => (dispatch, getState) => {
  if (getState().checkoutSlice.stage !== 'placed') return;
  dispatch(stageReached('none'));
  void dispatch(fetchUserBaskets(getState().userProfile.customerID ?? ''));
};
