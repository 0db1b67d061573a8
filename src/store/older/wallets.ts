import { uuid } from '@/platform/uuid';

import type { CheckoutChoices } from '../checkout/choices';
import type { Cases } from './cases';
import * as types from './walletActions';

/** The part of the slice `cart` for payments with Klarna, PayPal and Apple Pay. */
export interface Wallets {
  /** The payment with Klarna. */
  multipay: Partial<types.Agreed> & {
    sessionId: string | null;
    clientToken: string | null;
    authToken: string | null;
    category: types.KlarnaCategory | null;
    buttonHitId?: string | null;
    request?: object | null;
    error: string | null;
  };
  paypal: Partial<types.Agreed> & {
    paymentId: string | null;
    /** The page on which the customer approves the payment. */
    approvalUrl: string | null;
    error: string | null;
    token?: string | null;
    payerId?: string | null;
    request?: object | null;
  };
  applepay: Partial<types.Agreed> & {
    methodData: unknown;
    paymentDetails: unknown;
    transactionIdentifier: string | null;
    authorized: unknown;
    canMakePayments?: boolean;
    error?: string;
  };
}

const noKlarnaSession = { sessionId: null, clientToken: null, authToken: null, category: null };

export const noWallets: Wallets = {
  multipay: { ...noKlarnaSession, buttonHitId: null, request: null, error: null },
  paypal: { paymentId: null, approvalUrl: null, error: null, token: null },
  applepay: { methodData: null, paymentDetails: null, transactionIdentifier: null, authorized: null },
};

const changed =
  <Wallet extends keyof Wallets>(wallet: Wallet) =>
  (state: CheckoutChoices, changes: Partial<Wallets[Wallet]>): CheckoutChoices => ({
    ...state,
    [wallet]: { ...state[wallet], ...changes },
  });
const klarna = changed('multipay');
const paypal = changed('paypal');
const applePay = changed('applepay');

// A new PayPal or Apple Pay session discards the previous authorisation, since the bag may have changed.
export const walletCases: Cases<CheckoutChoices> = {
  [types.CHECKOUT_MULTIPAY_INITIALIZE]: (state) => klarna(state, { buttonHitId: uuid() }),
  [types.CHECKOUT_MULTIPAY_REQUEST_SESSION]: (state, { payload }) => klarna(state, { request: payload }),
  [types.CHECKOUT_MULTIPAY_RECEIVE_SESSION]: (state, { payload }) =>
    klarna(state, {
      sessionId: payload.sessionId,
      clientToken: payload.clientToken,
      category: payload.paymentMethodCategories?.[0] ?? null,
      bill: payload.bill,
      error: null,
    }),
  [types.CHECKOUT_MULTIPAY_RECEIVE_AUTHORIZATION]: (state, { payload }) => klarna(state, { authToken: payload }),
  [types.CHECKOUT_MULTIPAY_REQUEST_SESSION_ERROR]: (state, { payload }) => ({
    ...state,
    multipay: { ...noKlarnaSession, error: payload.error },
  }),
  [types.CHECKOUT_MULTIPAY_RESET]: (state) => ({ ...state, multipay: noWallets.multipay }),

  [types.CHECKOUT_PAYPAL_REQUEST_SESSION]: (state, { payload }) => paypal(state, { request: payload }),
  [types.CHECKOUT_PAYPAL_RECEIVE_SESSION]: (state, { payload: { paymentId, approvalUrl, bill } }) =>
    paypal(state, { paymentId, approvalUrl, bill, token: null, payerId: null }),
  [types.CHECKOUT_PAYPAL_RECEIVE_AUTHORIZATION]: (state, { payload: { token, payerId } }) =>
    paypal(state, { approvalUrl: null, token, payerId }),
  [types.CHECKOUT_PAYPAL_CANCEL_AUTHORIZATION]: (state) =>
    paypal(state, { approvalUrl: null, token: null, payerId: null }),
  [types.CHECKOUT_PAYPAL_REQUEST_SESSION_ERROR]: (state, { payload }) => paypal(state, { error: payload.error }),
  [types.CHECKOUT_PAYPAL_RESET]: (state) => ({
    ...state,
    paypal: { paymentId: null, approvalUrl: null, error: null, request: null },
  }),

  [types.CHECKOUT_APPLEPAY_INITIALIZE]: (state, { payload: { methodData, paymentDetails, bill } }) =>
    applePay(state, { methodData, paymentDetails, bill, authorized: null, error: undefined }),
  [types.CHECKOUT_APPLEPAY_CAN_MAKE_PAYMENTS]: (state, { payload: { canMakePayments } }) =>
    applePay(state, { canMakePayments }),
  [types.CHECKOUT_APPLEPAY_RECEIVE_AUTHORIZATION]: (state, { payload: { authorized } }) =>
    applePay(state, { authorized }),
  [types.CHECKOUT_APPLEPAY_ERROR]: (state, { payload }) => applePay(state, { error: payload.error }),
  [types.CHECKOUT_APPLEPAY_RESET]: (state) => applePay(state, { authorized: null }),
};
