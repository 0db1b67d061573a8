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
  /** The bag was freed although nobody knew what had become of it, and now the shop is asked once more. */
  wasLetGo?: boolean;
}

/** What is stored: in one piece, so that an order that is let go of can't get lost on the way. */
interface Stored extends OpenOrder {
  /** Earlier orders of which the shop has yet to say whether they are paid. They don't hold the bag any more. */
  letGo?: OpenOrder[];
}

const keyOf = (customerId: string) => StorageKeys.OrderInProgress + customerId;

const readLetGo = async (customerId: string): Promise<OpenOrder[]> => (await read(customerId))?.letGo ?? [];

async function write(customerId: string, record: OpenOrder, letGo?: OpenOrder[]): Promise<void> {
  await localStorage.setItem(keyOf(customerId), { ...record, letGo: letGo ?? (await readLetGo(customerId)) });
}

/** Call it before asking the shop for an order: the answer may get lost although the order was made. */
export const rememberAttempt = (
  customerId: string,
  attempt: Pick<OpenOrder, 'since' | 'basketId' | 'device' | 'paidWith'>,
): Promise<void> => write(customerId, { ...attempt, startedAt: Date.now() });

export async function rememberOrder(customerId: string, changes: OpenOrder): Promise<void> {
  await write(customerId, { startedAt: Date.now(), ...(await readOpenOrder(customerId)), ...changes });
}

async function end(customerId: string, letGo: OpenOrder[]): Promise<void> {
  // Who has come back from the payment page isn't expected again; who has not may still pay there.
  if ((await readOpenOrder(customerId))?.back) await removeItem(StorageKeys.AtPaymentPage);
  await (letGo.length ? write(customerId, {}, letGo) : localStorage.removeItem(keyOf(customerId)));
  await localStorage.removeItem(StorageKeys.FormerOrderInProgress);
}

/** Once it is confirmed or cancelled, or when the shop has made no order. */
export const forgetOrder = async (customerId: string): Promise<void> => end(customerId, await readLetGo(customerId));

/** Frees the bag from an order of which the shop doesn't say what has become. It is asked again later. */
export async function letGoOfOrder(customerId: string): Promise<void> {
  const { order_no, since, basketId, device, paidWith, startedAt } = (await readOpenOrder(customerId)) ?? {};
  const order = { order_no, since, basketId, device, paidWith, startedAt };
  await end(customerId, [...(await readLetGo(customerId)), order]);
}

export const countLetGo = async (customerId: string): Promise<number> => (await readLetGo(customerId)).length;

/** Makes the order that was let go of first the open one again. Nobody pays for it any more. */
export async function takeUpAgain(customerId: string): Promise<void> {
  const [order, ...others] = await readLetGo(customerId);
  if (!order || (await isOrderInProgress(customerId))) return;
  await write(customerId, { ...order, isGivenUp: true, wasLetGo: true }, others);
}

/** Older versions of the app wrote the bare number, and "null" for none. */
async function read(customerId: string): Promise<Stored | undefined> {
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

export async function readOpenOrder(customerId: string): Promise<OpenOrder | undefined> {
  const { letGo: _letGo, ...order } = (await read(customerId)) ?? {};
  return Object.keys(order).length ? order : undefined;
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
