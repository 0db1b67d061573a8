/*
 * Defines the messages between the code that prepares wallet payments and the state of each
 * wallet. `walletSessions.ts` dispatches those that store a request, a session or a failure, and
 * others report authorisation, cancellation or reset. The bill travels with the session data, so
 * that the amount agreed to can still be compared with the basket later.
 */
import { createAction } from '@reduxjs/toolkit';

import type { Bill } from '../checkout/bill';

// Actions for the progress of payments with Klarna, PayPal and Apple Pay. `wallets.ts` contains their reducers.

/** The bill that the customer approves in the wallet. The authorisation must only be used for this bill. */
export interface Agreed {
  bill: Bill;
}

/**
 * One way to pay that Klarna offers within a session.
 */
export interface KlarnaCategory {
  identifier: string;
  name: string;
}

/**
 * The bill isn't part of Klarna's answer: `createMultiPaymentSession` adds it from the basket for
 * which it requested the session.
 */
interface KlarnaSession extends Agreed {
  sessionId: string;
  clientToken: string;
  /** The app uses only the first category. */
  paymentMethodCategories: KlarnaCategory[];
}

/**
 * For Klarna and Apple Pay, `walletSessions.ts` puts a short code here, such as 'amountTooLow' or
 * 'unavailable', and not a text for the customer.
 */
interface Failed {
  error: string;
}

export const CHECKOUT_MULTIPAY_INITIALIZE = 'Checkout/Multipay/Initialize';
export const CHECKOUT_MULTIPAY_REQUEST_SESSION = 'Checkout/Multipay/RequestSession';
export const CHECKOUT_MULTIPAY_REQUEST_SESSION_ERROR = 'Checkout/Multipay/RequestSessionError';
export const CHECKOUT_MULTIPAY_RECEIVE_SESSION = 'Checkout/Multipay/ReceiveSession';
export const CHECKOUT_MULTIPAY_RESET = 'Checkout/Multipay/Reset';
export const CHECKOUT_MULTIPAY_RECEIVE_AUTHORIZATION = 'Checkout/Multipay/ReceiveAuthorization';

export const multipayInitialize = createAction(CHECKOUT_MULTIPAY_INITIALIZE);
/**
 * The payload is the request itself. `createMultiPaymentSession` dispatches it only after Klarna
 * has answered, directly before the session, so it doesn't mark the start of a request.
 */
export const multipayRequestSession = createAction<object>(CHECKOUT_MULTIPAY_REQUEST_SESSION);
export const multipayRequestSessionError = createAction<Failed>(CHECKOUT_MULTIPAY_REQUEST_SESSION_ERROR);
export const multipayReceiveSession = createAction<KlarnaSession>(CHECKOUT_MULTIPAY_RECEIVE_SESSION);
export const multipayReset = createAction(CHECKOUT_MULTIPAY_RESET);
/** The payload is Klarna's authorisation token. */
export const multipayAuthorized = createAction<string>(CHECKOUT_MULTIPAY_RECEIVE_AUTHORIZATION);

export const CHECKOUT_PAYPAL_INITIALIZE = 'Checkout/PayPal/Initialize';
export const CHECKOUT_PAYPAL_REQUEST_SESSION = 'Checkout/PayPal/RequestSession';
export const CHECKOUT_PAYPAL_REQUEST_SESSION_ERROR = 'Checkout/PayPal/RequestSessionError';
export const CHECKOUT_PAYPAL_RECEIVE_SESSION = 'Checkout/PayPal/ReceiveSession';
export const CHECKOUT_PAYPAL_RESET = 'Checkout/PayPal/Reset';
export const CHECKOUT_PAYPAL_RECEIVE_AUTHORIZATION = 'Checkout/PayPal/ReceiveAuthorization';
export const CHECKOUT_PAYPAL_CANCEL_AUTHORIZATION = 'Checkout/PayPal/CancelAuthorization';

/**
 * Dispatched before the request to PayPal is built, unlike `paypalRequestSession`, which follows
 * the answer.
 */
export const paypalInitialize = createAction(CHECKOUT_PAYPAL_INITIALIZE);
export const paypalRequestSession = createAction<object>(CHECKOUT_PAYPAL_REQUEST_SESSION);
export const paypalRequestSessionError = createAction<Failed>(CHECKOUT_PAYPAL_REQUEST_SESSION_ERROR);
/**
 * `paymentId` holds the token that `createPayPalToken` returns, and `approvalUrl` comes from the
 * same answer. Both belong to the given bill.
 */
export const paypalReceiveSession = createAction<Agreed & { paymentId: string; approvalUrl: string }>(
  CHECKOUT_PAYPAL_RECEIVE_SESSION,
);
/**
 * Also ends a failed attempt: `createPayPalSession` shows a toast and then dispatches this action
 * instead of storing an error.
 */
export const paypalReset = createAction(CHECKOUT_PAYPAL_RESET);
export const paypalAuthorized = createAction<{ token: string; payerId: string }>(CHECKOUT_PAYPAL_RECEIVE_AUTHORIZATION);

export const CHECKOUT_APPLEPAY_INITIALIZE = 'Checkout/ApplePay/Initialize';
/** Belongs to Apple Pay, although the type contains "PayPal". */
export const CHECKOUT_APPLEPAY_ERROR = 'Checkout/PayPal/Error';
export const CHECKOUT_APPLEPAY_RECEIVE_AUTHORIZATION = 'Checkout/ApplePay/ReceiveAuthorization';
export const CHECKOUT_APPLEPAY_CANCEL_AUTHORIZATION = 'Checkout/ApplePay/CancelAuthorization';
export const CHECKOUT_APPLEPAY_CAN_MAKE_PAYMENTS = 'Checkout/ApplePay/canMakePayments';
export const CHECKOUT_APPLEPAY_RESET = 'Checkout/ApplePay/Reset';

/**
 * Carries everything for the sheet in one action, because `createApplePaySession` builds it from
 * the store without waiting for a session.
 */
export const applePayInitialize = createAction<Agreed & { methodData: unknown; paymentDetails: unknown }>(
  CHECKOUT_APPLEPAY_INITIALIZE,
);
export const applePayError = createAction<Failed>(CHECKOUT_APPLEPAY_ERROR);
/** Pass only the data of the sheet's response, not its function `complete`: the store can't contain functions. */
export const applePayAuthorized = createAction<{ authorized: unknown }>(CHECKOUT_APPLEPAY_RECEIVE_AUTHORIZATION);
export const applePayAuthorizationCancelled = createAction(CHECKOUT_APPLEPAY_CANCEL_AUTHORIZATION);
export const applePayCanMakePayments = createAction<{ canMakePayments: boolean }>(CHECKOUT_APPLEPAY_CAN_MAKE_PAYMENTS);
export const applePayReset = createAction(CHECKOUT_APPLEPAY_RESET);
