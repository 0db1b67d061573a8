import { getCurrency } from '@/config/country';
import { NAV } from '@/constants/navigation';
import type { PaymentData, RedirectAction } from '@/domain/order';
import { NavigationService } from '@/routing/NavigationService';
import { getGiftCardsOnBasket } from '@/services/cart/basketLines';
import { findOrderInProgress } from '@/services/checkout/orderInProgress';

import type { AppThunk } from '..';
import { fetchUserBaskets, readProducts } from '../cart/reading';
import { takeBasket } from '../cart/slice';
import type { Bill } from './bill';
import { isRedirect, placeOrder, undo } from './placement';
import { reportOrder } from './reports';
import { selectBill } from './selectors';
import { orderResumed, stageReached } from './stage';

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
    reportOrder({ dispatch, getState }, order, accepted);
    if (getState().checkoutSlice.stage === 'placed') {
      NavigationService.navigate(NAV.STACKS.CART_STACK, { screen: NAV.KEYS.CHECKOUT_SUCCESS });
    }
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
export const placeOrderWithGiftCard = (): AppThunk<Promise<PaymentOutcome>> => (dispatch, getState) =>
  dispatch(pay({ way: 'giftCards', shown: selectBill(getState()) }));

/** The customer is back from Klarna or PayPal, with the result in the link that has opened the app. */
export const returnFromPaymentPage = (redirectResult?: string): AppThunk<Promise<PaymentOutcome>> =>
  pay({ way: 'redirectBack', redirectResult });

/**
 * The same after a new start of the app, which the link itself may have caused: the order is the one that
 * the device remembers. Nothing happens when there is none.
 */
export const resumePayment =
  (redirectResult?: string): AppThunk<Promise<PaymentOutcome | undefined>> =>
  async (dispatch, getState) => {
    const order = await findOrderInProgress();
    if (!order || getState().checkoutSlice.stage !== 'none') return undefined;
    dispatch(orderResumed(order));
    // Reports and confirmation tell of the bag as it was ordered.
    await dispatch(takeBasket(async () => ({ currency: getCurrency(), ...order, basket_id: '' })));
    await readProducts({ dispatch, getState }).catch(() => undefined);
    return dispatch(returnFromPaymentPage(redirectResult));
  };

/**
 * The customer won't come back from the payment page with a result: the bag is theirs again, with its gift cards
 * when they stay on the payment step.
 */
export const giveUpPayment =
  ({ isStaying = false } = {}): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { stage, order } = getState().checkoutSlice;
    if (stage !== 'redirected') return;
    await undo({ dispatch, getState }, isStaying ? getGiftCardsOnBasket(order ?? undefined) : []);
    dispatch(stageReached('none'));
  };

/** The order is done: a new bag begins. */
export const leaveConfirmation = (): AppThunk => (dispatch, getState) => {
  if (getState().checkoutSlice.stage !== 'placed') return;
  dispatch(stageReached('none'));
  void dispatch(fetchUserBaskets(getState().userProfile.customerID ?? ''));
};
