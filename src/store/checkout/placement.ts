import { createAsyncThunk } from '@reduxjs/toolkit';

import { BasketPaymentTypes } from '@/constants/payments';
import type { Basket, PaymentInstrument } from '@/domain/basket';
import type { PaymentData, RedirectAction, ShopOrder } from '@/domain/order';
import { LogService } from '@/runtime/LogService';
import { getGiftCardsOnBasket } from '@/services/cart/basketLines';
import { updateBasket } from '@/services/cart/baskets';
import { forgetOrder, isOrderInProgress, rememberAttempt, rememberOrder } from '@/services/checkout/orderInProgress';
import * as shop from '@/services/checkout/orders';
import { ReturnURLs } from '@/services/checkout/returnUrls';
import { faultOf, isInputRefused, statusOf } from '@/services/http/client';
import { FaultType, HttpStatusCode } from '@/services/http/faults';

import type { AppDispatch, RootState } from '..';
import { take } from '../cart/changes';
import { type StoreAccess, ToldFailure } from '../cart/operation';
import { onTheSide, readBasket, readProducts } from '../cart/reading';
import { inTurn } from '../cart/turns';
import { isNewestRequest } from '../requests';
import { type Bill, billOf, isSameBill } from './bill';
import type { AcceptedPayment } from './reports';
import { selectIsPlacingOrder } from './selectors';
import { stageReached } from './stage';

// An order exists once or not at all: paid and confirmed, or cancelled.
//
// Each way to pay takes its steps one after another. From `createOrder` to `forgetOrder` the device remembers
// the order. Whichever step fails, the same follows (`undo`): an order that is still remembered is cancelled,
// which gives back what was charged, and the basket is read again and gets its gift cards back. What can't be cancelled at once is
// cancelled before the basket is read the next time, be it after a new start.
//
// What the customer has seen is what is paid: its bill comes along and is compared with the basket, and with the
// order before anything is charged. Another device, a promo code or a price may have changed it meanwhile.
//
// The customer is told "We were not able to process the order.", unless the step has other words for it:
//   any before a charge    the bag has changed
//   offerPayment    the card isn't accepted
//   createOrder     something is sold out
//   createOrder, chargeGiftCards, chargePayment, redeemResult    the fraud check has stopped the order

const WAYS: Record<Way, readonly ((run: Run) => Promise<void>)[]> = {
  /** Also Apple Pay. */
  card: [clearUp, offerPayment, createOrder, chargeGiftCards, chargePayment, forgetOrder],
  /** Klarna, PayPal: the customer leaves for a payment page … */
  redirect: [clearUp, offerPayment, createOrder, findPaymentPage],
  /** … and comes back with its result. */
  redirectBack: [redeemResult, chargeGiftCards, forgetOrder],
  /** Gift cards alone, or nothing to pay. */
  giftCards: [clearUp, requireCover, createOrder, chargeGiftCards, forgetOrder],
};

type Way = 'card' | 'redirect' | 'redirectBack' | 'giftCards';

interface Payment {
  way: Way;
  /** What the customer has seen and agreed to. An order that waits for its payment page has been compared. */
  shown?: Bill;
  /** From the payment component. */
  data?: PaymentData;
  /** From the payment page. */
  redirectResult?: string;
}

interface Run extends StoreAccess, Payment {
  /** The basket of which the shop was asked to make an order. */
  ordered?: Basket;
  order: ShopOrder | null;
  accepted: AcceptedPayment[];
  redirectAction?: RedirectAction;
}

function requireShown({ shown }: Run, bag: Basket | ShopOrder): void {
  if (shown && !isSameBill(shown, billOf(bag))) throw bagHasChanged();
}

const bagHasChanged = (cause: unknown = new Error('The bag is not the one that was shown.')) =>
  new ToldFailure('checkout.errors.bagHasChanged', cause);

/** Ends what an earlier order has left behind. */
async function clearUp(run: Run): Promise<void> {
  if (await isOrderInProgress()) {
    const giftCards = getGiftCardsOnBasket(run.getState().cartNew.basket);
    await readBasket(run);
    await restoreGiftCards(run, giftCards);
  }
  const { basket } = run.getState().cartNew;
  requireShown(run, basket);
  for (const { payment_method_id, payment_instrument_id } of basket.payment_instruments ?? []) {
    // A payment that was refused would be charged beside the new one.
    if (payment_method_id !== BasketPaymentTypes.GiftCard) {
      await shop.removePaymentInstrument(basket.basket_id, payment_instrument_id);
    }
  }
}

const REDIRECTS: Record<string, string> = { klarna_account: ReturnURLs.KLARNA, paypal: ReturnURLs.PAYPAL };

export const isRedirect = ({ paymentMethod }: PaymentData): boolean => paymentMethod.type in REDIRECTS;

/** Whatever is no plain card has one id in the shop. */
const methodIdOf = ({ paymentMethod }: PaymentData) =>
  paymentMethod.type === 'scheme' ? BasketPaymentTypes.CreditCard : 'AdyenComponent';

/** Payment pages are opened by the shop: it needs nothing that the component has collected. */
const redirectData = (type: string) => ({
  paymentMethod: { subtype: 'sdk', type, checkoutAttemptId: '' },
  riskData: { clientData: '' },
  returnUrl: REDIRECTS[type],
});

async function offerPayment(run: Run): Promise<void> {
  const { basket } = run.getState().cartNew;
  const data = run.data!;
  const { type, holderName: holder } = data.paymentMethod;
  const amount = billOf(basket).toPay / 100;
  // The shop would charge any amount that it is given.
  if (amount <= 0) throw new Error('Gift cards pay for everything.');
  let offered: Basket;
  try {
    offered = await take(run, () =>
      shop.addPaymentInstrument(basket.basket_id, {
        amount,
        payment_method_id: methodIdOf(data),
        c_storePaymentMethod: true,
        ...(isRedirect(data)
          ? { c_adyenPaymentData: JSON.stringify(redirectData(type)) }
          : { payment_card: { holder }, c_adyenPaymentData: JSON.stringify(data) }),
      }),
    );
  } catch (error) {
    if (!isInputRefused(error)) throw error;
    throw new ToldFailure(isRedirect(data) ? 'generalErrors.default' : 'checkout.errors.unauthorizedcard', error);
  }
  // A gift card that was applied without an answer, for one, would be charged beside the full amount.
  requireShown(run, offered);
}

async function requireCover({ getState }: Run): Promise<void> {
  if (billOf(getState().cartNew.basket).toPay > 0) throw new Error('Gift cards do not pay for everything.');
}

async function createOrder(run: Run): Promise<void> {
  const { cartNew, tmxSession } = run.getState();
  const { basket_id } = cartNew.basket;
  const basket = await updateBasket(basket_id, { c_SignifydOrderSessionId: tmxSession.tmxSessionId });
  requireShown(run, basket);
  run.ordered = basket;
  await rememberAttempt(basket.last_modified);
  run.dispatch(stageReached('paying'));
  try {
    const { c_loyaltyV2PointsEarned } = basket;
    run.order = { c_loyaltyV2PointsEarned, ...(await shop.createOrder(basket_id)) };
  } catch (error) {
    const isSoldOut = faultOf(error) === FaultType.ProductItemNotAvailableException;
    // Without an answer there may be an order, and when the basket is gone there is one.
    const status = statusOf(error) ?? 500;
    if (status < 500 && status !== HttpStatusCode.NotFound) await forgetOrder();
    throw isSoldOut ? new ToldFailure('checkout.errors.productQuantityNotAvailable', error) : error;
  }
  await rememberOrder(run.order.order_no);
  requireAccepted(run.order);
  requireShown(run, run.order);
}

function requireAccepted({ order_no, status, c_SignifydPolicy }: ShopOrder): void {
  if (status !== 'failed') return;
  const failure = new Error(`Order ${order_no} has failed.`);
  throw c_SignifydPolicy === 'REJECT' ? new ToldFailure('checkout.errors.signifyd', failure) : failure;
}

async function charge({ order }: Run, instrument: object): Promise<ShopOrder> {
  const answer = await shop.setOrderPaymentInstrument(order!.order_no, instrument);
  requireAccepted(answer);
  return answer;
}

/** The one that the payment component has made. It was added last. */
const componentPaymentOf = (order: ShopOrder): PaymentInstrument => {
  const payment = order.payment_instruments?.at(-1);
  if (!payment) throw new Error(`Order ${order.order_no} has no payment.`);
  return payment;
};

async function chargeGiftCards(run: Run): Promise<void> {
  for (const { amount, payment_method_id, c_giftCardNumber, c_sxPin } of getGiftCardsOnBasket(run.order!)) {
    const order = await charge(run, { amount, payment_method_id, c_giftCardNumber, c_sxPin });
    // Beside a wallet or a payment page they aren't reported.
    if (run.way === 'giftCards' || run.data?.paymentMethod.type === 'scheme') {
      run.accepted.push({ paymentType: payment_method_id, order });
    }
  }
}

async function chargePayment(run: Run): Promise<void> {
  const { amount, payment_method_id, payment_card: card = {} } = componentPaymentOf(run.order!);
  const order = await charge(run, {
    amount,
    payment_method_id,
    payment_card: {
      card_type: card.card_type,
      credit_card_expired: card.credit_card_expired,
      credit_card_token: card.credit_card_token,
      expiration_month: card.expiration_month,
      expiration_year: card.expiration_year,
      number: card.masked_number,
      holder: card.holder ?? '',
    },
    c_adyenPaymentData: JSON.stringify(run.data),
  });
  run.accepted.push({ paymentType: payment_method_id, order });
}

async function findPaymentPage(run: Run): Promise<void> {
  const { c_adyenPaymentData = '' } = componentPaymentOf(run.order!);
  const { fullResponse } = JSON.parse(c_adyenPaymentData) as { fullResponse?: { action?: RedirectAction } };
  if (!fullResponse?.action) throw new Error('The shop names no payment page.');
  run.redirectAction = fullResponse.action;
}

async function redeemResult(run: Run): Promise<void> {
  if (!run.redirectResult) throw new Error('The payment page has given no result.');
  const { order_no } = run.order!;
  const order = await shop.updatePaymentInstrumentOfOrder(
    order_no,
    componentPaymentOf(run.order!).payment_instrument_id,
    {
      payment_method_id: 'AdyenComponent',
      c_redirect_result: run.redirectResult,
    },
  );
  requireAccepted(order);
  if (order.payment_status !== 'paid') throw new Error(`Order ${order_no} is not paid.`);
  run.accepted.push({ paymentType: order.c_Adyen_paymentMethod, order });
}

/** An order that is cancelled gives the basket back without them: nobody wants to type 19 digits and a PIN again. */
async function restoreGiftCards(store: StoreAccess, giftCards: readonly PaymentInstrument[]): Promise<void> {
  for (const { c_giftCardNumber, c_sxPin, payment_method_id } of giftCards) {
    const { basket } = store.getState().cartNew;
    if (getGiftCardsOnBasket(basket).some((card) => card.c_giftCardNumber === c_giftCardNumber)) continue;
    await take(store, () =>
      shop.addPaymentInstrument(basket.basket_id, {
        gift_certificate_code: c_giftCardNumber,
        c_sxPin,
        payment_method_id,
      }),
    );
  }
}

/** Gives the customer the basket back, with the totals and the stock of this moment, and with these gift cards. */
export async function undo(
  store: StoreAccess,
  giftCards: readonly PaymentInstrument[] = [],
): Promise<Basket | undefined> {
  store.dispatch(stageReached('cancelling'));
  try {
    await readBasket(store);
    onTheSide(readProducts(store));
    await restoreGiftCards(store, giftCards).catch((error: unknown) =>
      LogService.error('CheckoutSlice', 'Error while applying giftcard', error),
    );
    return store.getState().cartNew.basket;
  } catch (error) {
    LogService.error('CheckoutSlice', 'Error while cancelling order', error);
    return undefined;
  }
}

interface Placed {
  order: ShopOrder;
  accepted: AcceptedPayment[];
  /** Where the customer has yet to pay. */
  redirectAction?: RedirectAction;
}

/** Goes one of the ways. It rejects with the text for the customer. */
export const placeOrder = createAsyncThunk<
  Placed,
  Payment,
  { state: RootState; dispatch: AppDispatch; rejectValue: string }
>(
  'checkout/placeOrder',
  async (payment, { dispatch, getState, requestId, rejectWithValue }) => {
    const run: Run = { ...payment, dispatch, getState, order: getState().checkoutSlice.order, accepted: [] };
    try {
      // What is still being changed in the bag belongs into the order.
      await inTurn(async () => {
        for (const step of WAYS[payment.way]) {
          await step(run);
          if (!isNewestRequest(getState().checkoutSlice, requestId)) throw new Error('The customer has left.');
        }
      });
      return { order: run.order!, accepted: run.accepted, redirectAction: run.redirectAction };
    } catch (thrown) {
      const told =
        thrown instanceof ToldFailure ? thrown : new ToldFailure('checkout.errors.paymentInstrument', thrown);
      LogService.error('CheckoutSlice', 'Error while placing the order', told.cause);
      if (!isNewestRequest(getState().checkoutSlice, requestId)) return rejectWithValue(told.message);
      const giftCards = getGiftCardsOnBasket(run.order ?? run.ordered);
      const basket = await undo(run, giftCards);
      if (basket && getGiftCardsOnBasket(basket).length < giftCards.length) {
        return rejectWithValue(new ToldFailure('checkout.errors.giftCardsTakenOff', thrown).message);
      }
      // The shop has noticed it first: it makes no order of a basket that is gone or costs something else.
      const isOtherBag = !run.order && run.shown && basket && !isSameBill(run.shown, billOf(basket));
      return rejectWithValue(isOtherBag ? bagHasChanged().message : told.message);
    }
  },
  {
    condition: ({ way }, { getState }) => {
      const state = getState();
      return way === 'redirectBack' ? state.checkoutSlice.stage === 'redirected' : !selectIsPlacingOrder(state);
    },
  },
);
