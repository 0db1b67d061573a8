import type { Basket } from '@/domain/basket';
import type { ShopOrder } from '@/domain/order';
import { ERROR_CODES } from '@/runtime/errorCodes';
import { getGiftCardsOnBasket, getOrderTotal, linesOf } from '@/services/cart/basketLines';

/** The amounts, items and destination to which a customer agrees by paying. */
export interface Bill {
  /** Amount left to pay after gift cards, in cents. */
  toPay: number;
  /** The amount of each gift card and the quantity of each SKU, as texts for comparison. */
  details: string[];
  /** The fields of the delivery address, and the id of the pickup store. */
  destination: string[];
}

/** Lists the quantity of each SKU, unsorted. */
export const piecesOf = (bag: Basket | ShopOrder): string[] =>
  linesOf(bag).map(({ product_id, quantity }) => `${product_id}: ${quantity}`);

export function destinationOf({ shipments }: Pick<Basket, 'shipments'>): string[] {
  const { shipping_address: address, c_fromStoreId: storeId } = shipments?.[0] ?? {};
  const { first_name, last_name, address1, address2, city, state_code, postal_code } = address ?? {};
  const fields = [first_name, last_name, address1, address2, city, state_code, postal_code, storeId];
  // The shop may write an address differently in the order: "M5V2A6" for "m5v 2a6".
  return fields.map((field) => `${field ?? ''}`.toLowerCase().replace(/[\s.,-]/g, ''));
}

/** Compares only fields that both addresses contain, because a response may omit fields. */
export const isSameDestination = (one: readonly string[], other: readonly string[]): boolean =>
  one.every((field, index) => !field || !other[index] || field === other[index]);

const toCents = (dollars: number) => Math.round(dollars * 100);

export const billOf = (bag: Basket | ShopOrder): Bill => ({
  toPay: toCents(getOrderTotal(bag)),
  details: [
    ...getGiftCardsOnBasket(bag).map(({ c_giftCardNumber, amount }) => `${c_giftCardNumber}: ${toCents(amount)}`),
    ...piecesOf(bag),
  ].sort(),
  destination: destinationOf(bag),
});

const hasSameContent = (one: Bill, other: Bill): boolean =>
  one.toPay === other.toPay && one.details.join() === other.details.join();

/** Compares more than the total, since different items or gift card amounts can have the same total. */
export const isSameBill = (one: Bill, other: Bill): boolean =>
  hasSameContent(one, other) && isSameDestination(one.destination, other.destination);

/** Returns the error code for what has changed since the customer agreed, or undefined if nothing has changed. */
export function changeSince(shown: Bill, now: Bill) {
  if (isSameBill(shown, now)) return undefined;
  return hasSameContent(shown, now) ? ERROR_CODES.DELIVERY_HAS_CHANGED : ERROR_CODES.BAG_HAS_CHANGED;
}
