import { createAsyncThunk } from '@reduxjs/toolkit';

import {
  BasketPaymentTypes,
  OrderStatus,
  OtherPaymentMethodID,
  PaymentMethodsSubtypes,
  PaymentMethodTypes,
  SignifydPolicyStatus,
} from '@/constants/payments';
import type { AddressFormRecord, Basket, PaymentInstrument } from '@/domain/basket';
import type { PaymentData, RedirectAction, ShopOrder } from '@/domain/order';
import { mergedTranslator } from '@/localisation';
import { ERROR_CODES, type ErrorCode } from '@/runtime/errorCodes';
import { LogService } from '@/runtime/LogService';
import { getGiftCardsOnBasket } from '@/services/cart/basketLines';
import { type Buyer, setCustomer, updateBasket } from '@/services/cart/baskets';
import { setBillingAddress } from '@/services/cart/delivery';
import {
  forgetOrder,
  isOrderInProgress,
  rememberAttempt,
  rememberLeaving,
  rememberOrder,
} from '@/services/checkout/orderInProgress';
import * as shop from '@/services/checkout/orders';
import { faultOf, isRefusal, meaningOf, statusOf } from '@/services/http/client';
import { FaultType, HttpStatusCode } from '@/services/http/faults';
import { logged, succeeds } from '@/services/logged';
import { interpretPaymentError } from '@/utilities/ErrorsHandler';
import { formatPrice } from '@/utilities/prices';

import type { AppDispatch, RootState } from '..';
import { inTurn } from '../cart/changeQueue';
import { take } from '../cart/changes';
import { type StoreAccess, ToldFailure } from '../cart/operation';
import { fetchProductsContent, onTheSide, readBasket } from '../cart/reading';
import { handleAddPaymentError } from '../older/checkoutPaymentActions';
import { stageReached } from '../orderStage';
import { isNewestRequest } from '../requests';
import { type Bill, billOf, changeSince } from './bill';
import { restoreGiftCards } from './giftCards';
import { type Fate, giveUpOrder, settleOrder } from './openOrder';
import { chargeGiftCard, componentPaymentOf, paymentPageOf, REDIRECTS } from './payments';
import type { AcceptedPayment } from './reports';
import { selectIsPlacingOrder, selectPlacedOrder } from './selectors';
import { askToSignInAgain } from './sessionEnd';

// Makes the bag an order and has it paid. However that goes, the order ends up paid and confirmed, or cancelled.
//
// Each way to pay is a list of steps. From `createOrder` to `forget` the device remembers the order, so that it
// can still be ended after a crash, a restart or a sign-out.
//
// When a step fails, `undo` gives the order up, and `openOrder.ts` finds out what has become of it:
//   - The shop says that it is paid: only the answer got lost, and the order is confirmed.
//   - Otherwise it is cancelled. The shop pays back what was charged, and the basket gets its gift cards again.
//   - The shop can't be asked: nobody knows yet, the bag is held, and the app goes on asking.
//
// Gift cards are charged first: the shop calls an order "paid" as soon as Klarna or PayPal has paid, even when a
// gift card that should have paid for the rest is refused afterwards.
//
// Customers pay what they have seen. Another device, a promo code or a price may have changed the bag since, so the
// bill that was shown is compared with the basket, and with the order before anything is charged.
//
// A failure is told as "We were not able to process the order.", but for these:
//   any step before a charge    the bag has changed
//   offerPayment    the card isn't accepted
//   createOrder     something is sold out
//   createOrder, chargeGiftCards, chargePayment    the fraud check has stopped the order

const WAYS: Record<Way, readonly ((run: Run) => Promise<void>)[]> = {
  /** Also Apple Pay. */
  card: [clearUp, offerPayment, createOrder, chargeGiftCards, chargePayment, forget],
  /** Klarna, PayPal: the customer leaves for a payment page. Its result pays for the order (`openOrder.ts`). */
  redirect: [clearUp, offerPayment, createOrder, findPaymentPage],
  /** Gift cards alone, or nothing to pay. */
  giftCards: [clearUp, requireCover, createOrder, chargeGiftCards, forget],

  // The older purchases tell the shop more, and look at the order once more in the end.
  /** A card or a wallet. */
  olderPayment: [
    clearUp,
    nameBuyer,
    offerPayment,
    createOrder,
    addBrandId,
    chargeGiftCards,
    chargePayment,
    readOrder,
    forget,
  ],
  olderGiftCards: [clearUp, nameBuyer, requireCover, createOrder, addBrandId, chargeGiftCards, readOrder, forget],
  /** An order that was made elsewhere. */
  olderConfirmation: [takeOver, readOrder, requirePaid, forget],
};

type Way = 'card' | 'redirect' | 'giftCards' | 'olderPayment' | 'olderGiftCards' | 'olderConfirmation';

interface Payment {
  way: Way;
  /** What the customer has seen and agreed to. */
  shown?: Bill;
  /** What the payment component has submitted. */
  data?: PaymentData;
  older?: OlderPurchase;
}

/** What the older purchases bring along. */
export interface OlderPurchase {
  buyer?: Buyer & { billingAddress: Partial<AddressFormRecord> };
  /** What a wallet has answered, in the shop's words. Cards come as `data`. */
  wallet?: { payment_method_id: string; [field: `c_${string}`]: string | null | undefined };
  /** Of an order that was made elsewhere. */
  orderNumber?: string;
  /** Tells of a failure. By default the payment processor's reason does. */
  failure?: string;
}

interface Run extends StoreAccess, Payment {
  /** The basket as it was when the shop was asked to make it an order. */
  ordered?: Basket;
  /** Kept here, since the store forgets it when the session ends meanwhile. */
  customerId: string;
  /** What was put on the basket besides the gift cards. */
  payment?: PaymentInstrument;
  order: ShopOrder | null;
  /** So far, in dollars. */
  charged: number;
  accepted: AcceptedPayment[];
  redirectAction?: RedirectAction;
}

function requireShown({ shown }: Run, bag: Basket | ShopOrder): void {
  const change = shown && changeSince(shown, billOf(bag));
  if (change) throw hasChanged(change);
}

const hasChanged = (change: ErrorCode = ERROR_CODES.BAG_HAS_CHANGED) =>
  new ToldFailure(change, new Error('The bag is not the one that was shown.'));

const withoutGiftCards = ({ payment_instruments = [] }: Basket | ShopOrder) =>
  payment_instruments.filter(({ payment_method_id }) => payment_method_id !== BasketPaymentTypes.GiftCard);

/** Another device may be paying for the same bag: what it has put there must not be charged here. */
function requireOwnPayment({ payment }: Run, bag: Basket | ShopOrder, key: keyof PaymentInstrument): void {
  const found = withoutGiftCards(bag).map((one) => one[key]);
  if (found.join() !== [payment?.[key]].join()) throw hasChanged();
}

/** Ends an earlier order that was left open, and removes payments that were refused. */
async function clearUp(run: Run): Promise<void> {
  if (await isOrderInProgress(run.customerId)) {
    const { state } = await undo(run, getGiftCardsOnBasket(run.getState().cartNew.basket));
    if (state === 'paid') throw new Error('The bag was ordered and paid before.');
    if (state === 'unknown') throw new Error('The bag may have been ordered and paid before.');
    run.dispatch(stageReached('placing'));
  }
  const { basket } = run.getState().cartNew;
  requireShown(run, basket);
  for (const { payment_instrument_id } of withoutGiftCards(basket)) {
    // The shop would charge it beside the new one.
    await shop.removePaymentInstrument(basket.basket_id, payment_instrument_id);
  }
}

export const isRedirect = ({ paymentMethod }: PaymentData): boolean => paymentMethod.type in REDIRECTS;

const methodIdOf = ({ paymentMethod }: PaymentData) =>
  paymentMethod.type === PaymentMethodTypes.CreditCard ? BasketPaymentTypes.CreditCard : OtherPaymentMethodID;

/** The shop opens the payment page itself, so what the payment component has collected isn't sent. */
const redirectData = (type: string) => ({
  paymentMethod: { subtype: PaymentMethodsSubtypes.SDK, type, checkoutAttemptId: '' },
  riskData: { clientData: '' },
  returnUrl: REDIRECTS[type],
});

function componentPayment(data: PaymentData) {
  const { type, holderName: holder } = data.paymentMethod;
  return {
    payment_method_id: methodIdOf(data),
    c_storePaymentMethod: true,
    ...(isRedirect(data)
      ? { c_adyenPaymentData: JSON.stringify(redirectData(type)) }
      : { payment_card: { holder }, c_adyenPaymentData: JSON.stringify(data) }),
  };
}

async function offerPayment(run: Run): Promise<void> {
  const { basket } = run.getState().cartNew;
  const { data, older } = run;
  const amount = billOf(basket).toPay / 100;
  // The shop charges whatever amount it is given.
  if (amount <= 0) throw new Error('Gift cards pay for everything.');
  let offered: Basket;
  try {
    offered = await take(run, () =>
      shop.addPaymentInstrument(basket.basket_id, { amount, ...(older?.wallet ?? componentPayment(data!)) }),
    );
  } catch (error) {
    // The older purchases have words of their own.
    if (older || !isRefusal(error)) throw error;
    throw new ToldFailure(
      isRedirect(data!) ? ERROR_CODES.FATAL_ERROR : ERROR_CODES.REQUEST_ADD_PAYMENT_INSTRUMENT_BASKET,
      error,
    );
  }
  // The basket may hold a gift card that the app doesn't know of, because the answer got lost when it was applied.
  // It would be charged on top of the full amount.
  requireShown(run, offered);
  run.payment = withoutGiftCards(offered).at(-1);
}

async function requireCover({ dispatch, getState }: Run): Promise<void> {
  if (billOf(getState().cartNew.basket).toPay <= 0) return;
  dispatch(handleAddPaymentError(ERROR_CODES.PAYMENT_REQUIRED));
  throw new Error('Gift cards do not pay for everything.');
}

async function createOrder(run: Run): Promise<void> {
  const { cartNew, tmxSession } = run.getState();
  const { basket_id } = cartNew.basket;
  const device = tmxSession.tmxSessionId;
  const basket = await updateBasket(basket_id, { c_SignifydOrderSessionId: device });
  requireShown(run, basket);
  requireOwnPayment(run, basket, 'payment_instrument_id');
  run.ordered = basket;
  // Before the order is noted: a reading of the bag would take it for one that was left open.
  run.dispatch(stageReached('paying'));
  const paidWith = basket.payment_instruments?.at(-1)?.payment_method_id;
  await rememberAttempt(run.customerId, { since: basket.last_modified, basketId: basket_id, device, paidWith });
  try {
    const { c_loyaltyV2PointsEarned } = basket;
    run.order = { c_loyaltyV2PointsEarned, ...(await shop.createOrder(basket_id)) };
  } catch (error) {
    const isSoldOut = faultOf(error) === FaultType.ProductItemNotAvailableException;
    // Without the shop's own word there may be an order: what stands before it refuses, too. A basket that it doesn't
    // find was ordered on another device.
    if (meaningOf(error) !== 'nothingYet' && faultOf(error)) await forget(run);
    throw isSoldOut ? new ToldFailure(ERROR_CODES.PRODUCT_ITEM_NOT_AVAILABLE, error) : error;
  }
  await rememberOrder(run.customerId, { order_no: run.order.order_no });
  requireAccepted(run.order);
  requireShown(run, run.order);
  // An order has payments of its own, with other ids.
  requireOwnPayment(run, run.order, 'payment_method_id');
}

function requireAccepted({ order_no, status, c_SignifydPolicy, c_appError }: ShopOrder): void {
  if (status !== OrderStatus.FAILED) return;
  const failure = Object.assign(new Error(`Order ${order_no} has failed.`), { c_appError });
  throw c_SignifydPolicy === SignifydPolicyStatus.REJECTED
    ? new ToldFailure(ERROR_CODES.REQUEST_ADD_PAYMENT_INSTRUMENT_SIGNIFYD, failure)
    : failure;
}

function forget({ customerId }: Run): Promise<void> {
  return forgetOrder(customerId);
}

function accept(run: Run, answer: ShopOrder, amount: number): void {
  requireAccepted(answer);
  // Sums of cents aren't exact, and prices are cut after the cents.
  run.charged = Math.round((run.charged + amount) * 100) / 100;
}

async function chargeGiftCards(run: Run): Promise<void> {
  for (const giftCard of getGiftCardsOnBasket(run.order!)) {
    const order = await chargeGiftCard(run.customerId, run.order!, giftCard);
    if (!order) continue;
    accept(run, order, giftCard.amount);
    // Analytics hears of gift cards only when they pay alone or beside a card.
    if (run.way === 'giftCards' || run.data?.paymentMethod.type === PaymentMethodTypes.CreditCard) {
      run.accepted.push({ paymentType: giftCard.payment_method_id, order });
    }
  }
}

async function chargePayment(run: Run): Promise<void> {
  const { amount, payment_method_id, payment_card: card = {} } = componentPaymentOf(run.order!);
  const details = run.older?.wallet ?? {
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
  };
  const order = await shop.setOrderPaymentInstrument(run.order!.order_no, { amount, payment_method_id, ...details });
  // The bank has a question for the customer first (3-D Secure), which the app can't show: nothing is paid yet.
  if (!shop.isPaid(order) && paymentPageOf(order)) throw new Error(`Order ${order.order_no} awaits a challenge.`);
  accept(run, order, amount);
  run.accepted.push({ paymentType: payment_method_id, order });
}

async function findPaymentPage(run: Run): Promise<void> {
  run.redirectAction = paymentPageOf(run.order!);
  if (!run.redirectAction) throw new Error('The shop names no payment page.');
  await rememberLeaving(run.customerId);
}

async function requirePaid({ order }: Pick<Run, 'order'>): Promise<void> {
  if (!order || !shop.isPaid(order)) throw new Error(`Order ${order?.order_no} is not paid.`);
}

async function nameBuyer(run: Run): Promise<void> {
  const { billingAddress, ...buyer } = run.older!.buyer!;
  const { basket_id } = run.getState().cartNew.basket;
  await take(run, () => setBillingAddress(billingAddress, basket_id));
  await take(run, () => setCustomer(basket_id, buyer));
}

async function addBrandId({ order }: Run): Promise<void> {
  await shop.addBrandId(order!.order_no);
}

async function readOrder(run: Run): Promise<void> {
  const order = await shop.getOrder(run.order!.order_no);
  requireAccepted(order);
  run.order = { ...run.order, ...order };
}

/** From here on the order is ended like one of ours, should it have failed. */
async function takeOver(run: Run): Promise<void> {
  const order_no = run.older!.orderNumber!;
  // Only one can be remembered.
  if ((await isOrderInProgress(run.customerId)) && (await undo(run)).state === 'unknown') {
    throw new Error('The bag may have been ordered and paid before.');
  }
  run.dispatch(stageReached('paying'));
  await rememberOrder(run.customerId, { order_no });
  run.order = { order_no, status: '' };
}

/** Takes the open order back, unless it turns out to be paid, and puts these gift cards on the basket again. */
export async function undo(store: StoreAccess, giftCards: readonly PaymentInstrument[] = []): Promise<Fate> {
  const { dispatch, getState } = store;
  dispatch(stageReached('cancelling'));
  await giveUpOrder(getState().userProfile.customerID ?? '');
  const fate = await settleOrder(store);
  if (fate.state === 'paid' || fate.state === 'unknown') return fate;
  const read = () => logged('CheckoutSlice', 'Error while reading the bag', () => readBasket(store));
  // Once more: without it the gift cards would have to be typed again.
  const basket = await read()
    .catch(read)
    .catch(() => undefined);
  if (!basket) return fate;
  onTheSide(fetchProductsContent(store));
  await succeeds(
    logged('CheckoutSlice', 'Error while applying giftcard', () => restoreGiftCards(store, giftCards, basket)),
  );
  return fate;
}

export const areGiftCardsMissing = ({ getState }: StoreAccess, giftCards: readonly PaymentInstrument[]): boolean =>
  getGiftCardsOnBasket(getState().cartNew.basket).length < giftCards.length;

interface Placed {
  order: ShopOrder;
  /** What analytics has to hear of. None when it was told before. */
  accepted: AcceptedPayment[] | undefined;
  /** Leads to the page on which the customer has yet to pay. */
  redirectAction?: RedirectAction;
}

/** The text for a customer whose session has ended while they were paying. */
function whatBecameOf({ charged, order }: Run, cause: unknown): string {
  const isRefused = statusOf(cause) === HttpStatusCode.Unauthorized;
  if (!isRefused && order) return mergedTranslator.t('checkout.errors.signedOutWhilePaying');
  if (!charged) return mergedTranslator.t('checkout.errors.signedOutBeforePaying');
  return mergedTranslator.t('checkout.errors.signedOutAfterGiftCards', { amount: formatPrice(charged) });
}

/** The failure with the words for the customer. */
function toTold(thrown: unknown, { older }: Run): Error {
  if (thrown instanceof ToldFailure) return thrown;
  if (!older) return new ToldFailure(ERROR_CODES.REQUEST_ADD_PAYMENT_INSTRUMENT, thrown);
  const { c_appError } = thrown as { c_appError?: string };
  return new Error(older.failure ?? interpretPaymentError(c_appError), { cause: thrown });
}

/** Takes the steps of a way to pay. Rejects with the text for the customer. */
export const placeOrder = createAsyncThunk<
  Placed,
  Payment,
  { state: RootState; dispatch: AppDispatch; rejectValue: string }
>(
  'checkout/placeOrder',
  async (payment, { dispatch, getState, requestId, rejectWithValue }) => {
    const customerId = getState().userProfile.customerID ?? '';
    const run: Run = {
      ...payment,
      dispatch,
      getState,
      customerId,
      order: null,
      charged: 0,
      accepted: [],
    };
    try {
      // Changes of the bag that are still under way belong to the order: it waits for them.
      await inTurn(async () => {
        for (const step of WAYS[payment.way]) {
          await step(run);
          if (!isNewestRequest(getState().checkoutSlice, requestId)) throw new Error('The customer has left.');
        }
      });
      return { order: run.order!, accepted: run.accepted, redirectAction: run.redirectAction };
    } catch (thrown) {
      const told = toTold(thrown, run);
      LogService.error('CheckoutSlice', 'Error while placing the order', told.cause);
      const hasLeft = () => !isNewestRequest(getState().checkoutSlice, requestId);
      const giftCards = getGiftCardsOnBasket(run.order ?? run.ordered);
      const isSettled = () => ['placed', 'unknown'].includes(getState().checkoutSlice.stage);
      if (!hasLeft() && !isSettled()) await undo(run, giftCards);
      // The session may have ended only now, while the order was taken back.
      if (hasLeft()) {
        dispatch(askToSignInAgain(whatBecameOf(run, told.cause)));
        return rejectWithValue(told.message);
      }
      const paid = selectPlacedOrder(getState());
      if (paid) return { order: paid, accepted: undefined };
      if (areGiftCardsMissing(run, giftCards)) {
        return rejectWithValue(mergedTranslator.t('checkout.errors.giftCardsTakenOff'));
      }
      // The shop refuses to order a basket that has changed. If that was the reason, the customer hears it.
      const change = !run.order && run.shown && changeSince(run.shown, billOf(getState().cartNew.basket));
      return rejectWithValue(change ? hasChanged(change).message : told.message);
    }
  },
  {
    // A second press must not touch what is under way, or paid.
    condition: (_, { getState }) => !selectIsPlacingOrder(getState()) && getState().checkoutSlice.stage !== 'placed',
  },
);
