import { getCurrency } from '@/config/country';
import { OrderStatus, OtherPaymentMethodID, SignifydPolicyStatus } from '@/constants/payments';
import type { Basket } from '@/domain/basket';
import type { ShopOrder } from '@/domain/order';
import { mergedTranslator } from '@/localisation';
import { ERROR_CODES, type ErrorCode } from '@/runtime/errorCodes';
import { LogLevel, LogService } from '@/runtime/LogService';
import { getGiftCardsOnBasket, getProductIdsFromBasket, linesOf } from '@/services/cart/basketLines';
import { findUserBaskets } from '@/services/cart/baskets';
import {
  countLetGo,
  forgetOrder,
  isOrderInProgress,
  letGoOfOrder,
  type OpenOrder,
  readOpenOrder,
  rememberOrder,
  takeUpAgain,
} from '@/services/checkout/orderInProgress';
import * as shop from '@/services/checkout/orders';
import type { PaymentReturn } from '@/services/checkout/returnUrls';
import { isGone, isRefusal, type Meaning, meaningOf, statusOf } from '@/services/http/client';
import { getOrders } from '@/services/orderHistory/orders';
import { ErrorsHandler } from '@/utilities/ErrorsHandler';

import type { AppThunk } from '..';
import { inTurn } from '../cart/changeQueue';
import { change } from '../cart/changes';
import type { StoreAccess } from '../cart/operation';
import { fetchProductsContent, getAllInfoForBasket, onTheSide, readBasket } from '../cart/reading';
import { takeBasket } from '../cart/slice';
import { orderCancelled, outcomeUnknown, paidOrderFound, stageReached } from '../orderStage';
import { addToast, ToastReset } from '../toasts';
import { restoreGiftCards } from './giftCards';
import { chargeGiftCard, componentPaymentOf, paymentPageOf, REDIRECTS } from './payments';
import { reportOrder } from './reports';
import { selectIsOutcomeUnknown, selectIsPlacingOrder } from './selectors';

// What has become of an order whose payment was begun? Whoever has to know asks here, and nobody else ends an order:
// a press whose answer got lost, the way back from a payment page, every reading of the bag, start, sign-in and
// sign-out.
//
// The order ends as paid whenever the shop says that it is. It is cancelled, which pays back, once it was given up:
//   - by the customer, who goes back, cancels, pays anew or signs out,
//   - by a payment that was refused, or that nobody has answered,
//   - by a new start or a sign-in, unless a payment page has sent the customer,
//   - when its time is over.
// Until then, and while the shop can't be asked, it is unknown: the bag is held, and the app asks again by itself. It
// lets go of an order that the shop goes on refusing to tell of, or to take back: that frees the bag. The order stays
// noted, and each start and sign-in asks about it once more until the shop says that it is paid, or takes it back.

type Paid = { state: 'paid'; order: ShopOrder };

export type Fate =
  /** No order is open. With the reason, if the shop was asked for one and hasn't made it, or says nothing of it. */
  | { state: 'none'; reason?: ErrorCode }
  | Paid
  /** With the reason, if there is another one than that nobody has paid. */
  | {
      state: 'cancelled';
      order: ShopOrder;
      reason?: ErrorCode;
      /** Whether the items of the order are in the bag again. Another device may have removed or ordered them since. */
      isBagBack?: boolean;
    }
  /** With the order as far as it is known, and why what the customer has come back with doesn't count. */
  | { state: 'unknown'; order?: ShopOrder; reason?: ErrorCode };

const ANSWER_WINDOW_MS = 2 * 60_000;
/** How long the shop is asked in vain, by what its failures mean. */
const PATIENCE_MS: Record<Meaning, number> = {
  no: ANSWER_WINDOW_MS,
  nothingYet: 24 * 60 * 60_000,
  sessionOver: Infinity,
};
const PAYMENT_PAGE_MS = 60 * 60_000;

/** Finds the order that the shop has made although its answer got lost. Compares times of the shop's clock only. */
async function findOrder(
  customerId: string,
  { since, basketId, device, paidWith }: OpenOrder,
): Promise<string | undefined> {
  if (!since) return undefined;
  const baskets = await findUserBaskets(customerId);
  // An order takes its basket: while the goods are there, there is none.
  if (baskets.some((basket) => basket.basket_id === basketId && linesOf(basket).length)) return undefined;
  const { orders } = await getOrders();
  return orders.find((order) => {
    const age = Date.parse(order.creation_date ?? '') - Date.parse(since);
    // An order that costs nothing is paid from the beginning.
    const isNew = !shop.isPaid(order) || order.order_total === 0;
    // The customer may have ordered the bag on another device, and be paying there. Not every device has a name.
    const isOurs =
      (order.c_SignifydOrderSessionId ?? device) === device &&
      (order.payment_instruments?.at(-1)?.payment_method_id ?? paidWith) === paidWith;
    return isOurs && order.status !== OrderStatus.FAILED && isNew && age >= 0 && age < ANSWER_WINDOW_MS;
  })?.order_no;
}

/** Whether a gift card may have been charged without anybody having heard so. */
const isAnswerMissing = ({ giftCards = {} }: OpenOrder = {}) => Object.values(giftCards).includes(false);

/**
 * The page of an earlier attempt may still be open, and its result isn't for this order. Here a page of the other
 * payment service is noticed; when it is the same service, the shop refuses the result.
 */
function isOtherPage(order: ShopOrder, { address }: PaymentReturn): boolean {
  const awaited = REDIRECTS[paymentPageOf(order)?.paymentMethodType ?? ''];
  return !!address && !!awaited && address !== awaited;
}

interface Verdict {
  order: ShopOrder;
  /** Why it can't be paid any more. */
  reason?: ErrorCode;
}

const verdictOn = (order: ShopOrder): Verdict => {
  if (order.status !== OrderStatus.FAILED) return { order };
  const isFraud = order.c_SignifydPolicy === SignifydPolicyStatus.REJECTED;
  const reason = isFraud
    ? ERROR_CODES.REQUEST_ADD_PAYMENT_INSTRUMENT_SIGNIFYD
    : ERROR_CODES.REQUEST_ADD_PAYMENT_INSTRUMENT;
  return { order, reason };
};

/** Pays with what the payment page has sent the customer back with, after the gift cards. */
async function handIn(customerId: string, order: ShopOrder, back: PaymentReturn): Promise<Verdict> {
  if (!back.redirectResult) return { order, reason: ERROR_CODES.REQUEST_ADD_PAYMENT_INSTRUMENT };
  if (isOtherPage(order, back)) return { order, reason: ERROR_CODES.PAYMENT_HAS_ENDED };
  for (const giftCard of getGiftCardsOnBasket(order)) {
    const answer = await chargeGiftCard(customerId, order, giftCard);
    if (answer?.status === OrderStatus.FAILED) return verdictOn(answer);
  }
  const payment = { payment_method_id: OtherPaymentMethodID, c_redirect_result: back.redirectResult };
  try {
    const { payment_instrument_id } = componentPaymentOf(order);
    return verdictOn(await shop.updatePaymentInstrumentOfOrder(order.order_no, payment_instrument_id, payment));
  } catch (error) {
    if (!isRefusal(error)) throw error;
    // It may have been handed in before, and have paid.
    return { order: await shop.getOrder(order.order_no), reason: ERROR_CODES.PAYMENT_HAS_ENDED };
  }
}

async function decide(customerId: string): Promise<Fate> {
  const record = await readOpenOrder(customerId);
  if (!record) return { state: 'none' };
  const { startedAt = 0, isAtPaymentPage, isOlderPageOpen, back, isGivenUp, wasLetGo } = record;
  // The device's clock may have been put back.
  const age = Math.abs(Date.now() - startedAt);
  // Another window is at work on it.
  if (!isGivenUp && !back && age < (isAtPaymentPage ? PAYMENT_PAGE_MS : ANSWER_WINDOW_MS)) return { state: 'unknown' };

  const orderNumber = record.order_no ?? (await findOrder(customerId, record));
  if (!orderNumber) {
    // The shop may still be at work on it. Until then the bag is there.
    if (age >= ANSWER_WINDOW_MS) await forgetOrder(customerId);
    return { state: 'none', reason: ERROR_CODES.REQUEST_ADD_PAYMENT_INSTRUMENT };
  }
  let { order, reason } = verdictOn(await shop.getOrder(orderNumber));
  // Another window may have ended it since the shop has answered: nothing may be charged or cancelled again.
  if (!shop.isPaid(order) && !(await isOrderInProgress(customerId))) return { state: 'none' };
  if (back && !reason && !shop.isPaid(order) && !isAnswerMissing(record)) {
    // Without an answer the order tells whether it was paid.
    const reread = async (): Promise<Verdict> => ({ order: await shop.getOrder(orderNumber) });
    ({ order, reason } = await handIn(customerId, order, back).catch(reread));
    const isOthers = reason === ERROR_CODES.PAYMENT_HAS_ENDED && isOlderPageOpen && !shop.isPaid(order);
    if (isOthers && !isGivenUp) {
      // The answer came from there. The customer may still pay on the page of this order.
      await rememberOrder(customerId, { back: undefined, isAtPaymentPage: false, startedAt: Date.now() });
      return { state: 'unknown', order, reason };
    }
    // A result can be handed in again, but a gift card can't be charged again.
    const canWait = !reason && age < PAYMENT_PAGE_MS && !isAnswerMissing(await readOpenOrder(customerId));
    if (canWait && !shop.isPaid(order)) return { state: 'unknown', order };
  }
  if (shop.isPaid(order)) return { state: 'paid', order };
  // Also when it has failed by itself: only cancelling gives the basket back, and what gift cards have paid. Whoever
  // stands before the shop and refuses doesn't know whether that is done.
  const hasFailed = order.status === OrderStatus.FAILED;
  await shop.cancelOrder(orderNumber).catch((error: unknown) => {
    if (!hasFailed || !isRefusal(error)) throw error;
  });
  await forgetOrder(customerId);
  // The customer may have paid for a newer order since.
  if (wasLetGo) return { state: 'cancelled', order, reason: ERROR_CODES.EARLIER_ORDER_CANCELLED };
  // Who cancels at PayPal or Klarna is refused there like others: nobody has paid, and nothing went wrong.
  if (reason === ERROR_CODES.REQUEST_ADD_PAYMENT_INSTRUMENT) return { state: 'cancelled', order };
  return { state: 'cancelled', order, reason };
}

/** Whether the shop has failed to answer for the order in the same way for too long. Without network nobody was asked. */
async function isHopeless(customerId: string, error: unknown): Promise<boolean> {
  const record = await readOpenOrder(customerId);
  if (!record || !statusOf(error)) return false;
  const meaning = meaningOf(error);
  const { failing = { meaning, since: Date.now() } } = record;
  const since = failing.meaning === meaning ? failing.since : Date.now();
  await rememberOrder(customerId, { failing: { meaning, since } });
  return Math.abs(Date.now() - since) >= PATIENCE_MS[meaning];
}

/**
 * Never rejects. A paid order stays remembered until its customer has seen the confirmation. Nor is one let go of while
 * its customer is leaving, who couldn't be told.
 */
export async function whatBecameOfOrder(customerId: string, { isLeaving = false } = {}): Promise<Fate> {
  try {
    return await decide(customerId).catch((error: unknown) => afterFailure(customerId, error, isLeaving));
  } catch (error) {
    // The device's storage can't be read, so there may be an open order.
    LogService.error('CheckoutSlice', 'The record of the open order could not be read', error);
    return { state: 'unknown' };
  }
}

async function afterFailure(customerId: string, error: unknown, isLeaving: boolean): Promise<Fate> {
  const isThere = !isGone(error);
  const wasLetGo = !!(await readOpenOrder(customerId))?.wasLetGo;
  if (isThere && !wasLetGo && (isLeaving || !(await isHopeless(customerId, error)))) return { state: 'unknown' };
  LogService.error('CheckoutSlice', 'An order could not be settled', error);
  await (isThere ? letGoOfOrder : forgetOrder)(customerId);
  // The customer was told before.
  return isThere && !wasLetGo ? { state: 'none', reason: ERROR_CODES.ORDER_NOT_SETTLED } : { state: 'none' };
}

const underWay = new Map<string, Promise<Fate>>();

/** Whoever pays, or has paid, for this order is through with it: what isn't paid by now is cancelled. */
export async function giveUpOrder(customerId: string): Promise<void> {
  // Somebody may be asking already, who would still wait for a payment.
  await underWay.get(customerId);
  if (await isOrderInProgress(customerId)) await rememberOrder(customerId, { isGivenUp: true });
}

/** The bag as it was ordered. Reports and confirmation tell of it. */
const bagOfOrder = (order: ShopOrder): Basket => ({ currency: getCurrency(), ...order, basket_id: '' });

const showBag = async (store: StoreAccess, order: ShopOrder): Promise<void> => {
  await store.dispatch(takeBasket(async () => bagOfOrder(order)));
  await fetchProductsContent(store).catch(() => undefined);
};

/** Opens the confirmation and reports the order, once. */
async function confirm(store: StoreAccess, customerId: string, answer: ShopOrder): Promise<void> {
  const { dispatch, getState } = store;
  const known = getState().checkoutSlice.order;
  // The basket knew the points that it brings.
  const order = known?.order_no === answer.order_no ? { ...known, ...answer } : answer;
  dispatch(paidOrderFound(order));
  await forgetOrder(customerId);
  await showBag(store, order);
  // Whose session has ended meanwhile finds the confirmation at the next sign-in.
  if (getState().userProfile.customerID !== customerId) return rememberOrder(customerId, { order_no: order.order_no });
  const method = order.payment_instruments?.at(-1)?.payment_method_id;
  reportOrder(store, order, [{ paymentType: paymentPageOf(order) ? order.c_Adyen_paymentMethod : method, order }]);
}

const PAUSES_S = [2, 5, 15, 60];
let tries = 0;
let nextTry: ReturnType<typeof setTimeout> | undefined;

/** Coming to the foreground and a new connection read the bag too, which asks at once. */
function askAgainLater(store: StoreAccess): void {
  const ask = () => {
    nextTry = undefined;
    if (selectIsOutcomeUnknown(store.getState())) onTheSide(readBasket(store));
  };
  nextTry ??= setTimeout(ask, PAUSES_S[Math.min(tries++, PAUSES_S.length - 1)]! * 1000);
}

function stopAsking(): void {
  clearTimeout(nextTry);
  nextTry = undefined;
  tries = 0;
}

/** Another window may have had the order of this one paid, and has reported it. */
async function findPaidElsewhere(store: StoreAccess): Promise<Fate | undefined> {
  const { dispatch, getState } = store;
  const { order: known, stage } = getState().checkoutSlice;
  if (!known || stage === 'placed') return undefined;
  try {
    const order = await shop.getOrder(known.order_no);
    if (!shop.isPaid(order)) return undefined;
    dispatch(paidOrderFound({ ...known, ...order }));
    return { state: 'paid', order };
  } catch (error) {
    if (isRefusal(error)) return undefined;
    dispatch(outcomeUnknown());
    askAgainLater(store);
    return { state: 'unknown' };
  }
}

/** The shop may have cancelled the order long before the app gets to know of it. */
async function withBagState(customerId: string, fate: Fate): Promise<Fate> {
  if (fate.state !== 'cancelled') return fate;
  const baskets = await findUserBaskets(customerId).catch(() => undefined);
  const skus = baskets?.flatMap(getProductIdsFromBasket);
  return { ...fate, isBagBack: !!skus && linesOf(fate.order).every(({ product_id }) => skus.includes(product_id)) };
}

async function show(store: StoreAccess, customerId: string): Promise<Fate> {
  const { dispatch, getState } = store;
  const { stage } = getState().checkoutSlice;
  const fate = await withBagState(customerId, await whatBecameOfOrder(customerId));
  if (getState().userProfile.customerID !== customerId) return fate;
  const isPressed = selectIsPlacingOrder(getState());
  const wasUnknown = selectIsOutcomeUnknown(getState());
  // What else has failed while the network was away would stand before it, and says less.
  const tell = (told: Told) => {
    // What the customer has just been told of a newer order matters more, and stays in front.
    if (told.reason !== ERROR_CODES.EARLIER_ORDER_CANCELLED) dispatch(ToastReset());
    dispatch(addToast('CheckoutSlice', textOf(told), undefined, LogLevel.Info));
  };
  if (fate.state === 'unknown') {
    // Whoever has pressed a button meanwhile asks by themselves.
    if (isPressed && getState().checkoutSlice.stage !== stage) return fate;
    if (fate.reason) tell(fate);
    if (fate.reason && isPressed) {
      dispatch(stageReached('redirected'));
      return fate;
    }
    dispatch(outcomeUnknown());
    askAgainLater(store);
    if (fate.order && !linesOf(getState().cartNew.basket).length) await showBag(store, fate.order);
    return fate;
  }
  stopAsking();
  if (fate.state === 'paid') {
    await confirm(store, customerId, fate.order);
    return fate;
  }
  const isLost = fate.reason === ERROR_CODES.ORDER_NOT_SETTLED;
  const elsewhere = fate.state === 'none' && !isLost && (await findPaidElsewhere(store));
  if (elsewhere) return elsewhere;
  if (fate.state === 'cancelled') dispatch(orderCancelled());
  if (wasUnknown) dispatch(stageReached('none'));
  // Who has pressed a button hears of it there, and gets the gift cards back there.
  if (isPressed) return fate;
  if (fate.state === 'cancelled' || isLost || (wasUnknown && fate.reason)) tell(fate);
  const giftCards = fate.state === 'cancelled' ? getGiftCardsOnBasket(fate.order) : [];
  const restore = () => readBasket(store).then((basket) => restoreGiftCards(store, giftCards, basket));
  if (giftCards.length) onTheSide(change(store, restore));
  return fate;
}

interface Told {
  reason?: ErrorCode;
  isBagBack?: boolean;
}

/** In the words for the customer. */
export function textOf({ reason, isBagBack = true }: Told): string {
  const isUnpaid = !reason || reason === ERROR_CODES.EARLIER_ORDER_CANCELLED;
  if (isUnpaid && !isBagBack) return mergedTranslator.t('checkout.errors.unpaidOrderCancelled');
  return reason ? ErrorsHandler.interpretErrorForUser(reason) : mergedTranslator.t('checkout.errors.leftUnpaid');
}

const waiting = new Set<(fate: Fate) => void>();

/** Resolves once the shop has told what became of an order whose outcome is unknown. */
export const whenOutcomeIsKnown = (): Promise<Fate> => new Promise((resolve) => waiting.add(resolve));

async function showAndTell(store: StoreAccess, customerId: string): Promise<Fate> {
  const fate = await show(store, customerId);
  if (fate.state === 'unknown') return fate;
  for (const tell of waiting) tell(fate);
  waiting.clear();
  return fate;
}

/** Finds out what has become of the customer's order, and shows it: confirmation, held bag, or why there is none. */
export function settleOrder(
  store: StoreAccess,
  customerId = store.getState().userProfile.customerID ?? '',
): Promise<Fate> {
  const settling =
    underWay.get(customerId) ?? showAndTell(store, customerId).finally(() => underWay.delete(customerId));
  underWay.set(customerId, settling);
  return settling;
}

/** Also asks once more for each order that was let go of, unless a newer one is open. */
async function settleAllOrders(store: StoreAccess): Promise<Fate> {
  const { getState } = store;
  const { customerID: customerId = '' } = getState().userProfile;
  let fate = await settleOrder(store, customerId);
  for (let left = await countLetGo(customerId); left > 0; left--) {
    if (getState().userProfile.customerID !== customerId || getState().checkoutSlice.stage !== 'none') break;
    await takeUpAgain(customerId);
    const next = await settleOrder(store, customerId);
    if (next.state !== 'none') fate = next;
  }
  return fate;
}

/** Reads the customer's bag after a start or a sign-in, once its orders are settled. Rejects when it can't be read. */
export const findBagAgain = (): AppThunk<Promise<Fate>> => async (dispatch, getState) => {
  // In turn: a press that orders the bag notes an order, too, and gift cards wait until the last basket is back.
  const fate = await inTurn(() => settleAllOrders({ dispatch, getState }));
  // The confirmation still shows what was bought.
  if (fate.state !== 'paid') await dispatch(getAllInfoForBasket()).unwrap();
  return fate;
};
