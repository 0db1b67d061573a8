import { localStorage } from '@/config/localStorage';
import { StorageKeys } from '@/config/storageKeys';
import type { ShopOrder } from '@/domain/order';
import { getItem } from '@/platform/keyValueStore';
import { LogService } from '@/runtime/LogService';
import { statusOf } from '@/services/http/client';
import { getOrders } from '@/services/orderHistory/orders';

import { cancelOrder, getOrder } from './orders';

// An order that isn't paid yet is remembered on the device, whatever becomes of the app: it holds the
// customer's basket until it is paid or cancelled.

const KEY = StorageKeys.OrderInProgress;

/** Before the shop is asked for an order: its answer may get lost, and the order is there all the same. */
export const rememberAttempt = (basketChangedAt = ''): Promise<void> =>
  localStorage.setItem(KEY, { since: basketChangedAt, startedAt: Date.now() });

export const rememberOrder = (orderNumber: string): Promise<void> => localStorage.setItem(KEY, orderNumber);

/** Once it is paid, or when the shop has made no order. */
export const forgetOrder = (): Promise<void> => localStorage.removeItem(KEY);

interface Attempt {
  /** The shop's time. */
  since?: string;
  /** The device's. */
  startedAt?: number;
  order_no?: string;
}

/** Older versions of the app wrote the bare number, and "null" for none. */
async function readOrder(): Promise<Attempt | undefined> {
  const text = await getItem(KEY);
  if (!text) return undefined;
  let value: unknown = text;
  try {
    value = JSON.parse(text);
  } catch {
    // A number with letters.
  }
  if (value === null || value === 'null') return undefined;
  if (typeof value === 'object') return value;
  // As a number it could lose digits.
  return { order_no: typeof value === 'string' ? value : text };
}

export const isOrderInProgress = async (): Promise<boolean> => !!(await readOrder());

/** The order that an earlier run of the app has left with a payment page, as long as it can be paid. */
export async function findOrderInProgress(): Promise<ShopOrder | undefined> {
  const orderNumber = (await readOrder())?.order_no;
  if (!orderNumber) return undefined;
  const order = await getOrder(orderNumber);
  return order.status === 'failed' ? undefined : order;
}

const ANSWER_WINDOW_MS = 2 * 60_000;

/** The order that came of an attempt without an answer, if any. Both times are the shop's own. */
async function findOrderSince(since: string): Promise<string | undefined> {
  const { orders } = await getOrders();
  return orders.find(({ status, payment_status, creation_date = '' }) => {
    const age = Date.parse(creation_date) - Date.parse(since);
    return status !== 'failed' && payment_status === 'not paid' && age >= 0 && age < ANSWER_WINDOW_MS;
  })?.order_no;
}

async function cancelRemembered(): Promise<void> {
  const attempt = await readOrder();
  if (!attempt) return;
  const { order_no, since, startedAt = 0 } = attempt;
  const orderNumber = order_no ?? (since && (await findOrderSince(since)));
  if (orderNumber) await cancelOrder(orderNumber);
  // The shop may still be at work on it.
  else if (Date.now() - startedAt < ANSWER_WINDOW_MS) return;
  await forgetOrder();
}

let cancellation: Promise<void> | undefined;
/** What the shop has refused to cancel is tried again with the next start of the app only. */
let refused: string | null = null;

/**
 * Cancels the order that was given up, so that its lines are in the customer's basket again. Fails while
 * the shop can't be reached.
 */
export async function cancelOrderInProgress(): Promise<void> {
  const remembered = await getItem(KEY);
  if (!remembered || remembered === refused) return;
  cancellation ??= cancelRemembered().finally(() => {
    cancellation = undefined;
  });
  try {
    await cancellation;
  } catch (error) {
    const status = statusOf(error);
    if (!status || status >= 500) throw error;
    refused = remembered;
    LogService.error('CheckoutSlice', 'Error while cancelling order', error);
  }
}
