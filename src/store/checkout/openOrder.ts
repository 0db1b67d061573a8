import { NAV } from '@/constants/navigation';
import type { ShopOrder } from '@/domain/order';
import { mergedTranslator } from '@/localisation';
import { isInBackground } from '@/platform/appState';
import { whenAppIsActive } from '@/platform/payment/whenAppIsActive';
import { NavigationService } from '@/routing/NavigationService';
import { ERROR_CODES, type ErrorCode } from '@/runtime/errorCodes';
import { LogLevel } from '@/runtime/LogService';
import { getGiftCardsOnBasket, linesOf } from '@/services/cart/basketLines';
import {
  countParkedOrders,
  forgetOrder,
  isOrderInProgress,
  type OpenOrder,
  readOpenOrder,
  rememberOrder,
  reopenParkedOrder,
} from '@/services/checkout/orderInProgress';
import * as shop from '@/services/checkout/orders';
import { isRefusal } from '@/services/http/client';
import { ErrorsHandler } from '@/utilities/ErrorsHandler';

import type { AppThunk } from '..';
import { runInBagQueue } from '../cart/changeQueue';
import { change } from '../cart/changes';
import type { StoreAccess } from '../cart/operation';
import { fetchProductsContent, inBackground, readBasket, showLoss } from '../cart/reading';
import { takeBasket } from '../cart/slice';
import { orderCancelled, outcomeUnknown, paidOrderFound, stageReached } from '../orderStage';
import { sameCustomer } from '../profile/currentCustomer';
import { addToast, ToastReset } from '../toasts';
import { restoreGiftCards } from './giftCards';
import { bagOfOrder, type OrderOutcome, settleWithShop } from './orderOutcome';
import { reportOrder } from './reports';
import { selectIsOutcomeUnknown, selectIsPlacingOrder } from './selectors';

// Tells the store and the customer what has become of the open order: shows the confirmation, the locked bag or a
// message. `orderOutcome.ts` finds out the outcome.

const underWay = new Map<string, Promise<OrderOutcome>>();

/** Marks the open order as given up. The next check cancels it unless it is paid. */
export async function giveUpOrder(customerId: string): Promise<void> {
  // Wait for a running check: it may have read the record before this change.
  await underWay.get(customerId);
  if (await isOrderInProgress(customerId)) await rememberOrder(customerId, { isGivenUp: true });
}

const showBag = async (store: StoreAccess, order: ShopOrder): Promise<void> => {
  await store.dispatch(takeBasket(async () => bagOfOrder(order)));
  await fetchProductsContent(store).catch(() => undefined);
};

/** True if the customer can't see the confirmation: the app is in the background, or has to be updated first. */
const isConfirmationHidden = () => isInBackground() || NavigationService.isOpen(NAV.MODALS.FORCE_UPDATE_MODAL);

/**
 * Deletes the record of a paid order. If the confirmation is hidden, marks the order as paid instead, and deletes the
 * record when the customer returns: the app may be closed before that, and the next launch then opens the confirmation.
 * Resolves with the record if the order still has to be reported to analytics. Doesn't wait for the customer: on
 * Android, the vendor's card form puts the app in the background, and it closes only after the payment.
 */
export async function endPaidOrder(store: StoreAccess, order_no: string): Promise<OpenOrder | undefined> {
  const isSameCustomer = sameCustomer(store.getState);
  const { customerID: customerId = '' } = store.getState().userProfile;
  const record = await readOpenOrder(customerId);
  // Another browser tab has ended this order, and may have started a new one.
  if (!record || (record.order_no ?? order_no) !== order_no) return undefined;
  if (isConfirmationHidden()) {
    await rememberOrder(customerId, { order_no, isPaid: true, isGivenUp: true });
    void whenAppIsActive().then(async () => {
      const isOpen = (await readOpenOrder(customerId))?.order_no === order_no;
      if (isOpen && isSameCustomer() && !isConfirmationHidden()) await forgetOrder(customerId);
    });
  } else {
    await forgetOrder(customerId);
  }
  return record.isPaid ? undefined : record;
}

/** Opens the confirmation and reports the order. */
async function confirm(store: StoreAccess, customerId: string, answer: ShopOrder): Promise<void> {
  const { dispatch, getState } = store;
  const known = getState().checkoutSlice.order;
  // Keep the loyalty points of the known order: they came from the basket and aren't in this response.
  const order = known?.order_no === answer.order_no ? { ...known, ...answer } : answer;
  dispatch(paidOrderFound(order));
  await showBag(store, order);
  // The session ended before the confirmation was complete. Keep the record, so that the next sign-in shows it.
  if (getState().userProfile.customerID !== customerId) return;
  const record = await endPaidOrder(store, order.order_no);
  if (!record) return;
  const wasAtPaymentPage = record.isAtPaymentPage || record.paymentReturn;
  const method = order.payment_instruments?.at(-1)?.payment_method_id;
  reportOrder(store, order, [{ paymentType: wasAtPaymentPage ? order.c_Adyen_paymentMethod : method, order }]);
}

const PAUSES_S = [2, 5, 15, 60];
let tries = 0;
let nextTry: ReturnType<typeof setTimeout> | undefined;

/** Schedules the next check. The app also checks immediately when it returns to the foreground or is online again. */
function askAgainLater(store: StoreAccess): void {
  const ask = () => {
    nextTry = undefined;
    if (selectIsOutcomeUnknown(store.getState())) inBackground(readBasket(store));
  };
  nextTry ??= setTimeout(ask, PAUSES_S[Math.min(tries++, PAUSES_S.length - 1)]! * 1000);
}

function stopAsking(): void {
  clearTimeout(nextTry);
  nextTry = undefined;
  tries = 0;
}

/**
 * Shows the confirmation if another browser window has completed this window's order. Doesn't report the order: the
 * other window has already done so.
 */
async function findPaidElsewhere(store: StoreAccess): Promise<OrderOutcome | undefined> {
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

async function applyOutcome(store: StoreAccess, customerId: string): Promise<OrderOutcome> {
  const { dispatch, getState } = store;
  const { stage } = getState().checkoutSlice;
  const outcome = await settleWithShop(customerId);
  if (getState().userProfile.customerID !== customerId) return outcome;
  const isPlacing = selectIsPlacingOrder(getState());
  const wasUnknown = selectIsOutcomeUnknown(getState());
  // Remove toasts about other failed requests: they would hide this message, which is more specific.
  const showMessage = (message: OutcomeMessage) => {
    // A message about an earlier order must not remove a message about a newer order.
    if (message.reason !== ERROR_CODES.EARLIER_ORDER_CANCELLED) dispatch(ToastReset());
    dispatch(addToast('CheckoutSlice', textOf(message), undefined, LogLevel.Info));
  };
  if (outcome.state === 'unknown') {
    // The customer pressed a button during this check. That press starts its own check, which shows the outcome.
    if (isPlacing && getState().checkoutSlice.stage !== stage) return outcome;
    if (outcome.reason) showMessage(outcome);
    if (outcome.reason && isPlacing) {
      dispatch(stageReached('redirected'));
      return outcome;
    }
    dispatch(outcomeUnknown());
    askAgainLater(store);
    if (outcome.order && !linesOf(getState().cartNew.basket).length) await showBag(store, outcome.order);
    return outcome;
  }
  stopAsking();
  if (outcome.state === 'paid') {
    await confirm(store, customerId, outcome.order);
    return outcome;
  }
  const isParked = outcome.reason === ERROR_CODES.ORDER_NOT_SETTLED;
  const elsewhere = outcome.state === 'none' && !isParked && (await findPaidElsewhere(store));
  if (elsewhere) return elsewhere;
  if (outcome.state === 'cancelled') dispatch(orderCancelled());
  if (wasUnknown) {
    dispatch(stageReached('none'));
    // No order contains the bag's items any more, so their stock counts again.
    inBackground(fetchProductsContent(store));
  }
  // While the customer is placing an order, the code that places it shows the message and restores the gift cards.
  if (isPlacing) return outcome;
  if (outcome.state === 'cancelled' || isParked || (wasUnknown && outcome.reason)) showMessage(outcome);
  const giftCards = outcome.state === 'cancelled' ? getGiftCardsOnBasket(outcome.order) : [];
  const restore = () => readBasket(store).then((basket) => restoreGiftCards(store, giftCards, basket));
  if (giftCards.length) inBackground(change(store, restore));
  return outcome;
}

interface OutcomeMessage {
  reason?: ErrorCode;
  isBagBack?: boolean;
}

/** Returns the message for the customer about an order that wasn't confirmed. */
export function textOf({ reason, isBagBack = true }: OutcomeMessage): string {
  const isUnpaid = !reason || reason === ERROR_CODES.EARLIER_ORDER_CANCELLED;
  if (isUnpaid && !isBagBack) return mergedTranslator.t('checkout.errors.unpaidOrderCancelled');
  return reason ? ErrorsHandler.interpretErrorForUser(reason) : mergedTranslator.t('checkout.errors.leftUnpaid');
}

const waiting = new Set<(outcome: OrderOutcome) => void>();

/** Resolves when the outcome of the open order is known. */
export const whenOutcomeIsKnown = (): Promise<OrderOutcome> => new Promise((resolve) => waiting.add(resolve));

/**
 * Completes or cancels the customer's order and shows the outcome: the confirmation, the locked bag, or a message.
 * Concurrent calls share one check.
 */
export function settleOrder(
  store: StoreAccess,
  customerId = store.getState().userProfile.customerID ?? '',
): Promise<OrderOutcome> {
  const settle = async () => {
    const outcome = await applyOutcome(store, customerId);
    if (outcome.state === 'unknown') return outcome;
    if (outcome.state === 'cancelled') outcome.losses.forEach((loss) => showLoss(store, customerId, loss));
    for (const resolve of waiting) resolve(outcome);
    waiting.clear();
    return outcome;
  };
  const settling = underWay.get(customerId) ?? settle().finally(() => underWay.delete(customerId));
  underWay.set(customerId, settling);
  return settling;
}

/** Settles the open order, then checks older parked orders. Stops at a paid order, or if an outcome stays unknown. */
async function settleAllOrders(store: StoreAccess): Promise<OrderOutcome> {
  const { getState } = store;
  const { customerID: customerId = '' } = getState().userProfile;
  // Count first: if the open order is parked now, only the next launch or sign-in checks it again.
  let left = await countParkedOrders(customerId);
  let outcome = await settleOrder(store, customerId);
  for (; left > 0; left--) {
    if (getState().userProfile.customerID !== customerId || getState().checkoutSlice.stage !== 'none') break;
    await reopenParkedOrder(customerId);
    const next = await settleOrder(store, customerId);
    if (next.state !== 'none') outcome = next;
  }
  return outcome;
}

/** Settles the customer's orders after a launch or sign-in, then reads the bag. Rejects if the bag can't be read. */
export const settleOrdersAndReadBag = (): AppThunk<Promise<OrderOutcome>> => async (dispatch, getState) => {
  // Run this check in the queue of bag changes. Otherwise, it could cancel an order that is just being placed, or the
  // customer could apply a gift card before the basket is restored.
  const outcome = await runInBagQueue(() => settleAllOrders({ dispatch, getState }));
  // After a paid order, keep the bag as it is: the confirmation shows its items.
  if (outcome.state !== 'paid') await readBasket({ dispatch, getState });
  return outcome;
};
