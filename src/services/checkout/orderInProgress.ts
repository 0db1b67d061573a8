import { localStorage } from '@/config/localStorage';
import { StorageKeys } from '@/config/storageKeys';
import { getItem, removeItem, setItem } from '@/platform/keyValueStore';
import type { Meaning } from '@/services/http/client';

import type { PaymentReturn } from './returnUrls';

// An order that isn't confirmed yet holds the customer's basket until it is paid or cancelled. So the device
// remembers it, also after a crash or a sign-out, and notes each step before it is taken. Each customer has a record
// of their own, which nobody else on the device reads or replaces. `store/checkout/openOrder.ts` makes sense of it.

export interface OpenOrder {
  /** When the basket was last changed, by the shop's clock: finds the order when its number has never arrived. */
  since?: string;
  basketId?: string;
  /** As the order names it for the fraud check; "" without a profile. */
  device?: string;
  /** The id of the way to pay that was added last. */
  paidWith?: string;
  /** By the device's clock. */
  startedAt?: number;
  order_no?: string;
  /** Gift cards that the shop was asked to charge, by the id of the payment: whether it has answered. */
  giftCards?: Record<string, boolean>;
  /** The customer has left for the page of Klarna or PayPal … */
  isAtPaymentPage?: boolean;
  /** … while that of an earlier order may still be open … */
  isOlderPageOpen?: boolean;
  /** … and has come back with this. */
  back?: PaymentReturn;
  /** Nobody is paying for it any more. */
  isGivenUp?: boolean;
  /** What the shop says when it is asked about it, and since when. */
  failing?: { meaning: Meaning; since: number };
}

const keyOf = (customerId: string) => StorageKeys.OrderInProgress + customerId;

const write = (customerId: string, record: OpenOrder): Promise<void> => localStorage.setItem(keyOf(customerId), record);

/** Call it before asking the shop for an order: the answer may get lost although the order was made. */
export const rememberAttempt = (
  customerId: string,
  attempt: Pick<OpenOrder, 'since' | 'basketId' | 'device' | 'paidWith'>,
): Promise<void> => write(customerId, { ...attempt, startedAt: Date.now() });

export async function rememberOrder(customerId: string, changes: OpenOrder): Promise<void> {
  await write(customerId, { startedAt: Date.now(), ...(await readOpenOrder(customerId)), ...changes });
}

/** Once it is confirmed or cancelled, or when the shop has made no order. */
export async function forgetOrder(customerId: string): Promise<void> {
  // Who has come back from the payment page isn't expected again; who has not may still pay there.
  if ((await readOpenOrder(customerId))?.back) await removeItem(StorageKeys.AtPaymentPage);
  await localStorage.removeItem(keyOf(customerId));
  await localStorage.removeItem(StorageKeys.FormerOrderInProgress);
}

/** Older versions of the app wrote the bare number, and "null" for none. */
export async function readOpenOrder(customerId: string): Promise<OpenOrder | undefined> {
  if (!customerId) return undefined;
  // They kept a single record and deleted it on sign-out, so it belongs to whoever is signed in.
  const text = (await getItem(keyOf(customerId))) ?? (await getItem(StorageKeys.FormerOrderInProgress));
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

export const isOrderInProgress = async (customerId: string): Promise<boolean> => !!(await readOpenOrder(customerId));

/** The customer leaves for a payment page. */
export async function rememberLeaving(customerId: string): Promise<void> {
  const isOlderPageOpen = (await getItem(StorageKeys.AtPaymentPage)) === customerId;
  await rememberOrder(customerId, { isAtPaymentPage: true, isOlderPageOpen });
  await setItem(StorageKeys.AtPaymentPage, customerId);
}

/**
 * Keeps what a payment page has sent the customer back with until the shop has taken it. The link names nobody, and
 * the session may have ended meanwhile: it belongs to whoever has left for such a page last. Says whether their order
 * is still open; nothing when nobody has left: any page or mail can open such a link.
 */
export async function rememberReturn(back: PaymentReturn): Promise<boolean | undefined> {
  const customerId = await getItem(StorageKeys.AtPaymentPage);
  if (!customerId) return undefined;
  const isOpen = await isOrderInProgress(customerId);
  if (isOpen) await rememberOrder(customerId, { back });
  return isOpen;
}
