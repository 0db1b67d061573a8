import { localStorage } from '@/config/localStorage';
import { StorageKeys } from '@/config/storageKeys';
import { OrderStatus } from '@/constants/payments';
import type { ShopOrder } from '@/domain/order';
import { getItem } from '@/platform/keyValueStore';
import { LogService } from '@/runtime/LogService';
import { statusOf } from '@/services/http/client';
import { HttpStatusCode } from '@/services/http/faults';
import { getOrders } from '@/services/orderHistory/orders';

import { cancelOrder, getOrder, isPaid } from './orders';

// An order that isn't confirmed yet holds the customer's basket until it is paid or cancelled. So the device
// remembers it, also after a crash or a sign-out. Each customer has a record of their own, which nobody else on the
// device reads or replaces.

const keyOf = (customerId: string) => StorageKeys.OrderInProgress + customerId;

/** Call it before asking the shop for an order: the answer may get lost although the order was made. */
export const rememberAttempt = (customerId: string, basketChangedAt = ''): Promise<void> =>
  localStorage.setItem(keyOf(customerId), { since: basketChangedAt, startedAt: Date.now() });

export const rememberOrder = (customerId: string, orderNumber: string): Promise<void> =>
  localStorage.setItem(keyOf(customerId), orderNumber);

/** Once it is confirmed or cancelled, or when the shop has made no order. */
export async function forgetOrder(customerId: string): Promise<void> {
  await localStorage.removeItem(keyOf(customerId));
  await localStorage.removeItem(StorageKeys.FormerOrderInProgress);
}

/** Older versions kept a single record and deleted it on sign-out, so it belongs to whoever is signed in. */
const readRecord = async (customerId: string) =>
  (await getItem(keyOf(customerId))) ?? (await getItem(StorageKeys.FormerOrderInProgress));

interface Attempt {
  /** When the basket was last changed, by the shop's clock. */
  since?: string;
  /** By the device's clock. */
  startedAt?: number;
  order_no?: string;
}

/** Older versions of the app wrote the bare number, and "null" for none. */
async function readOrder(customerId: string): Promise<Attempt | undefined> {
  const text = customerId && (await readRecord(customerId));
  if (!text) return undefined;
  let value: unknown = text;
  try {
    value = JSON.parse(text);
  } catch {
    // No JSON: an order number with letters.
  }
  if (value === null || value === 'null') return undefined;
  if (typeof value === 'object') return value;
  // A long order number would lose digits as a number: take the text.
  return { order_no: typeof value === 'string' ? value : text };
}

export const isOrderInProgress = async (customerId: string): Promise<boolean> => !!(await readOrder(customerId));

/** The order that an earlier run of the app has left with a payment page, as long as it can be paid. */
export async function findOrderInProgress(customerId: string): Promise<ShopOrder | undefined> {
  const orderNumber = (await readOrder(customerId))?.order_no;
  if (!orderNumber) return undefined;
  const order = await getOrder(orderNumber);
  return order.status === OrderStatus.FAILED ? undefined : order;
}

const ANSWER_WINDOW_MS = 2 * 60_000;

/** Finds the order that the shop has made although its answer got lost. Compares times of the shop's clock only. */
async function findOrderSince(since: string): Promise<string | undefined> {
  const { orders } = await getOrders();
  return orders.find((order) => {
    const age = Date.parse(order.creation_date ?? '') - Date.parse(since);
    // An order that costs nothing is paid from the beginning.
    const isNew = !isPaid(order) || order.order_total === 0;
    return order.status !== OrderStatus.FAILED && isNew && age >= 0 && age < ANSWER_WINDOW_MS;
  })?.order_no;
}

async function settle(customerId: string): Promise<ShopOrder | undefined> {
  const attempt = await readOrder(customerId);
  if (!attempt) return undefined;
  const { order_no, since, startedAt = 0 } = attempt;
  const orderNumber = order_no ?? (since && (await findOrderSince(since)));
  if (orderNumber) {
    const order = await getOrder(orderNumber);
    if (isPaid(order)) return order;
    // Also when it has failed by itself: only cancelling gives the basket back.
    await cancelOrder(orderNumber);
  } else if (Date.now() - startedAt < ANSWER_WINDOW_MS) {
    // The shop may still be at work on it.
    return undefined;
  }
  await forgetOrder(customerId);
  return undefined;
}

const underWay = new Map<string, Promise<ShopOrder | undefined>>();
/** The record of an order that the shop refused to show or to cancel. Only the next start of the app tries again. */
let refused: string | null = null;

/**
 * Ends the order that was left open. One that is paid comes back, and stays remembered until `forgetOrder`: the
 * customer has yet to see its confirmation. Any other is cancelled, so that its lines are in the basket again.
 * Fails, and leaves everything as it is, while the shop can't be asked.
 */
export async function settleOrderInProgress(customerId: string): Promise<ShopOrder | undefined> {
  const remembered = customerId && (await readRecord(customerId));
  if (!remembered || remembered === refused) return undefined;
  const settling = underWay.get(customerId) ?? settle(customerId).finally(() => underWay.delete(customerId));
  underWay.set(customerId, settling);
  try {
    return await settling;
  } catch (error) {
    const status = statusOf(error) ?? 500;
    // A session that has ended says nothing about the order.
    if (status >= 500 || status === HttpStatusCode.Unauthorized) throw error;
    refused = remembered;
    LogService.error('CheckoutSlice', 'Error while cancelling order', error);
    return undefined;
  }
}
