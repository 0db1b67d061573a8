import { addPaymentInfoEvent, purchaseEvent } from '@/analytics/checkoutEvents';
import { safely } from '@/analytics/guard';
import { NAV } from '@/constants/navigation';
import { BasketPaymentTypes, PaymentMethodTypes } from '@/constants/payments';
import { GA4PaymentInstrumentTypes } from '@/constants/walletPayments';
import type { AddressFormRecord } from '@/domain/basket';
import type { ShopOrder } from '@/domain/order';
import { NavigationService } from '@/routing/NavigationService';
import { LogLevel, LogService } from '@/runtime/LogService';
import { linesOf } from '@/services/cart/basketLines';
import { type ApplePayContact, ApplePayException, billingAddressOf } from '@/services/checkout/applePaySheet';
import { encryptTypedCard } from '@/services/checkout/cardEncryption';
import * as shop from '@/services/checkout/orders';
import { underActivityIndicator } from '@/services/http/activityIndicator';
import { interpretPaymentError } from '@/utilities/ErrorsHandler';

import type { AppDispatch, AppThunk, RootState } from '..';
import { productsContent } from '../cart/rows';
import { saveBillingAddress } from '../checkout/addressFormBilling';
import { whenOutcomeIsKnown } from '../checkout/openOrder';
import { type Payment, placeOrder, type Wallet } from '../checkout/placement';
import { purchaseOf, reportDetails, reportToJourneys } from '../checkout/reports';
import { selectBill } from '../checkout/selectors';
import { resetCreditCardForm } from '../profile';
import { sameCustomer } from '../profile/currentCustomer';
import { addToast } from '../toasts';
import { clearCartItems, clearOrderInfo } from './cartActions';
import { receiveCompleteOrderConfirmation, receivePlacingOrder, setPaymentType } from './checkoutPaymentActions';
import { clearCreditCardForm } from './creditCardForm';
import { clearTemporaryCreditCard } from './profile';
import { applePayReset, multipayAuthorized, multipayReset, paypalReset } from './walletActions';
import { createApplePaySession } from './walletSessions';

// Purchases of the app's first checkout, which no screen uses any more. They don't use the payment component.
// Like current purchases, they use `placeOrder`, which creates, charges and cancels orders. `useConfirmation` opens the
// confirmation after the payment.

const CATEGORY = 'CheckoutPaymentActions';

interface Ending {
  /** Reports the payment to analytics. */
  report?: (order: ShopOrder) => void;
  placed: (order: ShopOrder) => void;
  /** Called if the order has failed, or if it wasn't placed because another order is in progress. */
  failed?: () => void;
}

/** Shows why the order has failed and opens the payment step. */
const tellRefusal =
  (operation: string, text = interpretPaymentError()): AppThunk =>
  (dispatch) => {
    dispatch(addToast(`${CATEGORY}.${operation}`, text, undefined, LogLevel.Log));
    dispatch(receivePlacingOrder());
    backToPayment();
  };

const backToPayment = () => NavigationService.navigate(NAV.STACKS.CART_STACK, { screen: NAV.KEYS.CHECKOUT_PAYMENT });

const buy =
  (operation: string, payment: Payment, { report, placed, failed }: Ending): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const isWanted = sameCustomer(getState);
    const answer = await underActivityIndicator(() => dispatch(placeOrder(payment)));
    if (placeOrder.fulfilled.match(answer)) {
      const { order, accepted } = answer.payload;
      // `accepted` is missing if the order has already been reported.
      if (accepted) {
        report?.(order);
        analyticsPurchaseEvent(getState(), order, dispatch);
        reportToJourneys({ dispatch }, order);
      }
      placed(order);
      return;
    }
    if (!answer.meta.condition && getState().checkoutSlice.stage === 'unknown') {
      dispatch(receivePlacingOrder());
      // The checkout informs the customer. Don't await the outcome: it can take hours.
      void whenOutcomeIsKnown().then((outcome) => {
        if (!isWanted()) return;
        if (outcome.state === 'paid') placed(outcome.order);
        else failed?.();
      });
      return;
    }
    if (!answer.meta.condition && isWanted()) dispatch(tellRefusal(operation, answer.payload));
    failed?.();
  };

/**
 * Reports a paid order to analytics, the SMS marketing provider and the running experiment. `state` must still contain
 * the ordered bag.
 */
export function analyticsPurchaseEvent(state: RootState, order: ShopOrder, dispatch: AppDispatch): void {
  const coupon = state.cart.cartInfo.couponsOnProfile.map(({ code }) => code).join(',');
  safely('purchase', () => purchaseEvent({ ...purchaseOf(state, order), coupon }));
  reportDetails({ dispatch, getState: () => state }, order);
}

function reportPayment(state: RootState, paymentType: string | undefined): void {
  const { basket } = state.cartNew;
  addPaymentInfoEvent({
    paymentType,
    lines: linesOf(basket),
    value: basket.product_sub_total,
    coupon: basket.coupon_items?.[0]?.code ?? 'coupon not found',
    contents: productsContent(state),
  });
}

/** Stores the confirmed order and resets the checkout for the next bag. */
const confirm =
  (order: ShopOrder): AppThunk =>
  (dispatch) => {
    dispatch(receiveCompleteOrderConfirmation(order));
    dispatch(clearOrderInfo());
    dispatch(clearCreditCardForm());
    dispatch(resetCreditCardForm());
    dispatch(clearTemporaryCreditCard());
    dispatch(clearCartItems());
    dispatch(receivePlacingOrder());
    dispatch(paypalReset());
  };

/** Confirms an existing order if it is paid. Otherwise, cancels the order. */
export const fetchCompleteOrderConfirmation =
  (orderNumber: string): AppThunk<Promise<void>> =>
  (dispatch) => {
    const payment: Payment = { way: 'olderConfirmation', orderNumber };
    const placed = (order: ShopOrder) => dispatch(confirm(order));
    const failed = () => dispatch(paypalReset());
    return dispatch(buy('fetchCompleteOrderConfirmation', payment, { placed, failed }));
  };

/** Cancels an order. Never rejects. Don't call this after a failed purchase: `placeOrder` cancels the order itself. */
export async function cancelOrder(orderNumber: string): Promise<void> {
  await shop
    .cancelOrder(orderNumber)
    .catch((error: unknown) => LogService.error(CATEGORY, 'Error while cancelling order', error));
}

/** The buyer's name, e-mail and billing address. By default, the billing address is the delivery address. */
function buyerOf({ cart, userProfile }: RootState, billingAddress: Partial<AddressFormRecord> = cart.shippingAddress) {
  const { firstName = '', lastName = '' } = cart.shippingAddress;
  return { firstName, lastName, email: userProfile.personalInfo?.email ?? '', billingAddress };
}

/** A payment with the data from a wallet. `bill` is the bill that the customer has approved there, if known. */
const walletPayment = (state: RootState, data: Wallet, bill = selectBill(state)) => ({
  way: 'olderPayment' as const,
  shown: bill,
  buyer: buyerOf(state),
  data,
});

/**
 * Pays with the card that was typed last, or with a saved card (`savedCardId`). The security code is encrypted
 * immediately and not stored.
 */
export const creditCardPurchase =
  (
    securityCode: string,
    isNewCard: boolean,
    analyticsDetails: Parameters<typeof addPaymentInfoEvent>[0],
    savedCardId?: string,
  ): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const operation = 'creditCardPurchase';
    const isWanted = sameCustomer(getState);
    // Read the state before encrypting: the bag may change meanwhile, but the customer has agreed to the current bill.
    const state = getState();
    const card = isNewCard
      ? state.userProfile.creditCardForm?.data.paymentMethod
      : { type: PaymentMethodTypes.CreditCard, storedPaymentMethodId: savedCardId };
    const encrypted = await encryptTypedCard({ securityCode }).catch((error: unknown) =>
      LogService.error(CATEGORY, 'Error while encrypting the security code', error),
    );
    if (!isWanted()) return;
    if (!card || !encrypted) {
      dispatch(tellRefusal(operation));
      return;
    }
    const { encryptedSecurityCode } = encrypted;
    const { billingAddress } = state.cart;
    const payment: Payment = {
      way: 'olderPayment',
      shown: selectBill(state),
      buyer: buyerOf(state, billingAddress.addressOne ? billingAddress : undefined),
      data: { paymentMethod: { ...card, encryptedSecurityCode } },
    };
    const report = () => addPaymentInfoEvent(analyticsDetails);
    const placed = (order: ShopOrder) => dispatch(confirm(order));
    await dispatch(buy(operation, payment, { report, placed }));
  };

/** Places an order that is fully paid by gift cards. */
export const giftCardPurchase = (): AppThunk<Promise<void>> => (dispatch, getState) => {
  const state = getState();
  const payment: Payment = { way: 'olderGiftCards', shown: selectBill(state), buyer: buyerOf(state) };
  const placed = ({ order_no }: ShopOrder) => dispatch(receiveCompleteOrderConfirmation({ order_no }));
  return dispatch(buy('giftCardPurchase', payment, { placed }));
};

/** Pays with Klarna. `authToken`: Klarna's authorisation token for the current session. */
export const multipayPurchase =
  (authToken: string): AppThunk<Promise<void>> =>
  (dispatch, getState) => {
    dispatch(multipayAuthorized(authToken));
    const { clientToken, category, bill } = getState().cart.multipay;
    const wallet = {
      payment_method_id: BasketPaymentTypes.Multipay,
      c_klarnaPaymentsClientToken: clientToken,
      c_klarnaPaymentsAuthToken: authToken,
      c_klarnaPaymentCategoryID: category?.identifier,
      c_klarnaPaymentCategoryName: category?.name,
    };
    const report = () => reportPayment(getState(), GA4PaymentInstrumentTypes.Multipay);
    const placed = (order: ShopOrder) => {
      dispatch(multipayReset());
      dispatch(confirm(order));
    };
    return dispatch(buy('multipayPurchase', walletPayment(getState(), wallet, bill), { report, placed }));
  };

/** Pays with PayPal after the customer has approved the payment there. */
export const payPalPurchase = (): AppThunk<Promise<void>> => (dispatch, getState) => {
  const { token, payerId, bill } = getState().cart.paypal;
  const wallet = { payment_method_id: BasketPaymentTypes.PayPal, c_paypalToken: token, c_paypalPayerID: payerId };
  const placed = (order: ShopOrder) => dispatch(confirm(order));
  const failed = () => {
    dispatch(paypalReset());
    dispatch(setPaymentType(null));
  };
  const payment = { ...walletPayment(getState(), wallet, bill), failure: 'Paypal Error' };
  return dispatch(buy('payPalPurchase', payment, { placed, failed }));
};

interface ApplePayResponse {
  details: { billingContact: ApplePayContact };
  /** Ends the payment in the sheet, which waits for this call. Pass an exception to highlight an invalid field. */
  complete: (result: 'success' | 'fail', exception?: ApplePayException) => unknown;
}

/**
 * Saves the billing address from the Apple Pay sheet. Throws an `ApplePayException` if its country or state is invalid.
 */
export const applePaySetBillingAddress = (...contact: Parameters<typeof billingAddressOf>) =>
  saveBillingAddress(billingAddressOf(...contact));

const endApplePay =
  ({ complete }: ApplePayResponse): AppThunk<Required<Omit<Ending, 'report'>>> =>
  (dispatch) => ({
    placed: (order) => {
      complete('success');
      dispatch(applePayReset());
      dispatch(confirm(order));
    },
    failed: () => {
      complete('fail');
      dispatch(applePayReset());
      void dispatch(createApplePaySession());
    },
  });

/** Like `fetchCompleteOrderConfirmation`, but also ends the payment in the Apple Pay sheet. */
export const applePayCompleteOrderConfirmation =
  (orderNumber: string, response: ApplePayResponse): AppThunk<Promise<void>> =>
  (dispatch) => {
    const payment: Payment = { way: 'olderConfirmation', orderNumber };
    return dispatch(buy('creditCardPurchase', payment, dispatch(endApplePay(response))));
  };

/** Pays with the authorisation from the Apple Pay sheet. */
export const applePayPurchase =
  (response: ApplePayResponse): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const operation = 'applepayPurchase';
    const ending = dispatch(endApplePay(response));
    const state = getState();
    let buyer: ReturnType<typeof buyerOf>;
    try {
      const { billingContact } = response.details;
      const billingAddress = billingAddressOf(billingContact, state.cart.shippingAddress.phone ?? '');
      const { firstName, lastName } = billingAddress;
      buyer = { ...buyerOf(state, billingAddress), firstName, lastName };
    } catch (error) {
      LogService.error(CATEGORY, 'Invalid billing address from Apple Pay', error);
      if (error instanceof ApplePayException) {
        backToPayment();
        response.complete('fail', error);
        return;
      }
      dispatch(tellRefusal(operation));
      ending.failed();
      return;
    }
    const { authorized, bill } = state.cart.applepay;
    const wallet = {
      payment_method_id: BasketPaymentTypes.ApplePay,
      c_apEncryptedBundle: JSON.stringify(authorized),
    };
    const report = ({ payment_instruments = [] }: ShopOrder) => {
      for (const { payment_method_id: id } of payment_instruments) {
        reportPayment(getState(), GA4PaymentInstrumentTypes[id]);
      }
    };
    await dispatch(buy(operation, { ...walletPayment(state, wallet, bill), buyer }, { report, ...ending }));
  };
