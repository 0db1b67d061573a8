/*
 * Turns the basket into the data that each wallet needs and stores the outcome through the actions
 * in `walletActions.ts`. Klarna and PayPal need a request, so their thunks check after the wait
 * that the customer is still the same before they store anything. Apple Pay's data is built from
 * the store alone. Each success also stores the bill of the basket used, and failures are logged
 * and turned into state or a toast.
 */
import { LogLevel, LogService } from '@/runtime/LogService';
import { orderSummaryMapper } from '@/services/cart/mappers';
import { applePayOrder } from '@/services/checkout/applePaySheet';
import {
  buildMultipayAddress,
  createKlarnaSession,
  createPayPalToken,
  multipayOrder,
  payPalOrder,
} from '@/services/checkout/walletSessions';
import { underActivityIndicator } from '@/services/http/activityIndicator';

import type { AppThunk, RootState } from '..';
import { productsContent } from '../cart/rows';
import { billOf } from '../checkout/bill';
import { sameCustomer } from '../profile/currentCustomer';
import { addToast } from '../toasts';
import { setPaymentType } from './checkoutPaymentActions';
import {
  applePayError,
  applePayInitialize,
  multipayReceiveSession,
  multipayRequestSession,
  multipayRequestSessionError,
  paypalInitialize,
  paypalReceiveSession,
  paypalRequestSession,
  paypalReset,
} from './walletActions';

// Prepares payments with Klarna, PayPal and Apple Pay without the payment component.

/** Klarna accepts orders between these amounts, in dollars. */
const MULTIPAY_LIMITS = { min: 35, max: 1500 };

/**
 * Returns the first reason that applies, or undefined if Klarna can be used. The order matters
 * when there are several: a total of 20 with a gift card applied gives 'amountTooLow'. Both limits
 * are inclusive.
 */
function multipayRefusal(state: RootState): string | undefined {
  const { orderTotal, giftCardsAmount } = orderSummaryMapper(state.cartNew);
  if (orderTotal < MULTIPAY_LIMITS.min) return 'amountTooLow';
  if (orderTotal > MULTIPAY_LIMITS.max) return 'amountTooHigh';
  if (productsContent(state).some(({ isGiftCard }) => isGiftCard)) return 'orderContainsGiftCard';
  if (giftCardsAmount > 0) return 'orderAppliesGiftCard';
  return undefined;
}

/** Creates a payment session at Klarna. On failure, sets `cart.multipay.error`. */
export const createMultiPaymentSession = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const refusal = multipayRefusal(getState());
  if (refusal) {
    dispatch(multipayRequestSessionError({ error: refusal }));
    return;
  }
  // Must be created before the request, because it remembers for whom the session was started.
  const isWanted = sameCustomer(getState);
  // The order and the bill both come from this one reading of the basket. If the basket changes
  // while Klarna answers, the bill still describes what was sent.
  const { cart, cartNew, userProfile } = getState();
  const { selectedBopisStore: store } = cart.bopis;
  const email = userProfile.personalInfo?.email ?? '';
  const billingAddress = buildMultipayAddress({ address: cart.shippingAddress, email });
  // Without a pick-up store, delivery and billing share the customer's address.
  const shippingAddress = store.storeId
    ? buildMultipayAddress({ address: store.shippingAddress, email })
    : billingAddress;
  try {
    const order = multipayOrder(cartNew.basket, { billingAddress, shippingAddress });
    const { request, session } = await createKlarnaSession(order);
    if (!isWanted()) return;
    dispatch(multipayRequestSession(request));
    dispatch(multipayReceiveSession({ ...session, bill: billOf(cartNew.basket) }));
  } catch (error) {
    LogService.error('NETWORK_ERROR', 'Checkout/Klarna', error);
    // The failure is logged in any case, but a different customer doesn't get to see it.
    if (isWanted()) dispatch(multipayRequestSessionError({ error: 'unavailable' }));
  }
};

/** Creates a payment at PayPal. `cart.paypal.approvalUrl` is the page on which the customer approves the payment. */
export const createPayPalSession = (): AppThunk<Promise<void>> => (dispatch, getState) =>
  underActivityIndicator(async () => {
    const isWanted = sameCustomer(getState);
    dispatch(paypalInitialize());
    try {
      // Read once, so that the payment and its bill describe the same basket even if the store
      // changes during the request.
      const { basket } = getState().cartNew;
      const { request, token, approvalUrl } = await createPayPalToken(payPalOrder(basket));
      if (!isWanted()) return;
      dispatch(paypalRequestSession(request));
      dispatch(paypalReceiveSession({ paymentId: token, approvalUrl, bill: billOf(basket) }));
    } catch (thrown) {
      const error = thrown as Error;
      // Logs the underlying cause if there is one, while the toast below shows the message of the
      // outer error.
      LogService.error('NETWORK_ERROR', 'Checkout/PayPal', error.cause ?? error);
      if (!isWanted()) return;
      dispatch(addToast('CheckoutPaymentActions.createPayPalSession', error.message, undefined, LogLevel.Log));
      dispatch(paypalReset());
      // Deselects the payment type, since there is no PayPal payment to continue with.
      dispatch(setPaymentType(null));
    }
  });

/** Prepares the data for the Apple Pay sheet. By default, the sheet offers only the selected delivery method. */
export const createApplePaySession =
  (showsAllMethods = false): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { cart, cartNew } = getState();
    const { shippingMethodId } = cart.selectedShippingMethod;
    // The list is empty if no method has the selected id.
    const methods = showsAllMethods
      ? cart.shippingMethods
      : cart.shippingMethods.filter(({ id }) => id === shippingMethodId);
    // Nothing is awaited here, so the customer can't change in between and no check is needed. The
    // block catches errors thrown while the order is built.
    try {
      const order = applePayOrder(cartNew.basket, methods, shippingMethodId);
      dispatch(applePayInitialize({ ...order, bill: billOf(cartNew.basket) }));
    } catch (error) {
      LogService.error('NETWORK_ERROR', 'Checkout/ApplePay', error);
      dispatch(applePayError({ error: 'unavailable' }));
    }
  };
