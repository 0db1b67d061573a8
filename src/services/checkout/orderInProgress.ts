import { localStorage } from '@/config/localStorage';
import { StorageKeys } from '@/config/storageKeys';
import { getItem, removeItem, setItem } from '@/platform/keyValueStore';
import type { FailureKind } from '@/services/http/client';

import type { PaymentReturn } from './returnUrls';

// Stores the order that is being paid, so that the app can finish or cancel it even after a crash or a sign-out. The
// shop removes the customer's basket when it creates the order, and may restore it if the order is cancelled. Each
// step of the payment is stored before it starts. Each customer on the device has a separate record.
// `store/checkout/orderOutcome.ts` evaluates the record.

export interface OpenOrder {
  /** When the basket last changed, by the shop's clock. Needed to find an order whose number was lost. */
  since?: string;
  basketId?: string;
  /** Id of the device profile for the fraud check, as sent with the order; "" if there is no profile. */
  device?: string;
  /** Id of the payment method that was added last. */
  paidWith?: string;
  /** Time by the device's clock. */
  startedAt?: number;
  order_no?: string;
  /** Gift cards for which a charge was requested, by payment id. True if the shop has responded. */
  giftCards?: Record<string, boolean>;
  /** The customer was sent to Klarna's or PayPal's page. */
  isAtPaymentPage?: boolean;
  /** The payment page of an earlier order may still be open. */
  isOlderPageOpen?: boolean;
  /** Result with which the customer returned from the payment page. */
  paymentReturn?: PaymentReturn;
  /** No further payment is expected: cancel the order unless it is paid. */
  isGivenUp?: boolean;
  /** The order is paid and reported to analytics, but the customer hasn't returned to the app to see the confirmation. */
  isPaid?: boolean;
  /** How requests for this order fail, and since when they have failed in this way. */
  failing?: { kind: FailureKind; since: number };
  /** The order was parked (see `parkedOrders`) and is being checked again. */
  wasParked?: boolean;
}

/**
 * The stored record, with the open order and the parked orders. Parking an order takes a single write, so a crash can't
 * lose the order.
 */
interface Stored extends OpenOrder {
  /** Parked orders: it is still unknown whether they are paid, but they no longer lock the bag. */
  parkedOrders?: OpenOrder[];
}

const keyOf = (customerId: string) => StorageKeys.OrderInProgress + customerId;

const readParkedOrders = async (customerId: string): Promise<OpenOrder[]> =>
  (await read(customerId))?.parkedOrders ?? [];

async function write(customerId: string, record: OpenOrder, parkedOrders?: OpenOrder[]): Promise<void> {
  await localStorage.setItem(keyOf(customerId), {
    ...record,
    parkedOrders: parkedOrders ?? (await readParkedOrders(customerId)),
  });
}

/** Call this function before the request that creates the order: the response may be lost although the order exists. */
export async function rememberAttempt(
  customerId: string,
  attempt: Pick<OpenOrder, 'since' | 'basketId' | 'device' | 'paidWith'>,
): Promise<void> {
  // A parked order of the same basket was cancelled or never created: otherwise, this basket wouldn't exist. Delete its
  // record, or the next launch would add its items to the bag again.
  const parkedOrders = (await readParkedOrders(customerId)).filter(({ basketId }) => basketId !== attempt.basketId);
  await write(customerId, { ...attempt, startedAt: Date.now() }, parkedOrders);
}

export async function rememberOrder(customerId: string, changes: OpenOrder): Promise<void> {
  await write(customerId, { startedAt: Date.now(), ...(await readOpenOrder(customerId)), ...changes });
}

async function clearOpenOrder(customerId: string, parkedOrders: OpenOrder[]): Promise<void> {
  // Keep `AtPaymentPage` if the customer hasn't returned from the payment page yet: they may still pay there.
  if ((await readOpenOrder(customerId))?.paymentReturn) await removeItem(StorageKeys.AtPaymentPage);
  await (parkedOrders.length ? write(customerId, {}, parkedOrders) : localStorage.removeItem(keyOf(customerId)));
  await localStorage.removeItem(StorageKeys.FormerOrderInProgress);
}

/**
 * Deletes the record of the open order. Use this if the order is cancelled or doesn't exist. Paid: see `endPaidOrder`.
 */
export const forgetOrder = async (customerId: string): Promise<void> =>
  clearOpenOrder(customerId, await readParkedOrders(customerId));

/** Call this function if the order's outcome can't be found out. Unlocks the bag. The order is checked again later. */
export async function parkOrder(customerId: string): Promise<void> {
  const { order_no, since, basketId, device, paidWith, startedAt, isAtPaymentPage, isPaid } =
    (await readOpenOrder(customerId)) ?? {};
  const order = { order_no, since, basketId, device, paidWith, startedAt, isAtPaymentPage, isPaid };
  await clearOpenOrder(customerId, [...(await readParkedOrders(customerId)), order]);
}

export const countParkedOrders = async (customerId: string): Promise<number> =>
  (await readParkedOrders(customerId)).length;

/** Makes the oldest parked order the open order again, unless another order is open. */
export async function reopenParkedOrder(customerId: string): Promise<void> {
  const [order, ...others] = await readParkedOrders(customerId);
  if (!order || (await isOrderInProgress(customerId))) return;
  await write(customerId, { ...order, isGivenUp: true, wasParked: true }, others);
}

async function read(customerId: string): Promise<Stored | undefined> {
  if (!customerId) return undefined;
  const record = await localStorage.getItem<Stored>(keyOf(customerId));
  if (record) return record;
  // The first versions of the app stored only an order number per device, or "null" for no order. They deleted it on
  // sign-out, so a number that still exists belongs to the signed-in customer.
  const order_no = (await getItem(StorageKeys.FormerOrderInProgress))?.replaceAll('"', '');
  return order_no && order_no !== 'null' ? { order_no } : undefined;
}

export async function readOpenOrder(customerId: string): Promise<OpenOrder | undefined> {
  const { parkedOrders: _parkedOrders, ...order } = (await read(customerId)) ?? {};
  return Object.keys(order).length ? order : undefined;
}

export const isOrderInProgress = async (customerId: string): Promise<boolean> => !!(await readOpenOrder(customerId));

/** Call this function before the customer is sent to a payment page. `rememberReturn` needs the stored customer id. */
export async function rememberLeaving(customerId: string): Promise<void> {
  const isOlderPageOpen = (await getItem(StorageKeys.AtPaymentPage)) === customerId;
  await rememberOrder(customerId, { isAtPaymentPage: true, isOlderPageOpen });
  await setItem(StorageKeys.AtPaymentPage, customerId);
}

/**
 * Stores the payment page's result in the open order of the customer who was last sent to a payment page. Another
 * customer may be signed in by now. Resolves with the customer's id if the result was stored, and with "" if the
 * customer has no open order. Resolves with undefined if no customer was sent to a payment page. Ignore the result in
 * that case: any web page or e-mail can contain a link with a forged result.
 */
export async function rememberReturn(paymentReturn: PaymentReturn): Promise<string | undefined> {
  const customerId = await getItem(StorageKeys.AtPaymentPage);
  if (!customerId) return undefined;
  const isOpen = await isOrderInProgress(customerId);
  if (isOpen) await rememberOrder(customerId, { paymentReturn });
  return isOpen ? customerId : '';
}
