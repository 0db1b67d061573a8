import type { Basket } from '@/domain/basket';
import type { ShopOrder } from '@/domain/order';
import { ERROR_CODES } from '@/runtime/errorCodes';
import { getGiftCardsOnBasket, getOrderTotal, linesOf } from '@/services/cart/basketLines';

/** What a customer agrees to by paying. */
export interface Bill {
  /** For a card or wallet, in cents. */
  toPay: number;
  /** What each gift card pays, and how many there are of each size. */
  details: string[];
  /** Where the order goes: the fields of the delivery address, and the id of the pickup store. */
  destination: string[];
}

/** How many there are of each size, in no order. */
export const piecesOf = (bag: Basket | ShopOrder): string[] =>
  linesOf(bag).map(({ product_id, quantity }) => `${product_id}: ${quantity}`);

export function destinationOf({ shipments }: Pick<Basket, 'shipments'>): string[] {
  const { shipping_address: address, c_fromStoreId: storeId } = shipments?.[0] ?? {};
  const { first_name, last_name, address1, address2, city, state_code, postal_code } = address ?? {};
  const fields = [first_name, last_name, address1, address2, city, state_code, postal_code, storeId];
  // The shop may write an address differently in the order: "M5V2A6" for "m5v 2a6".
  return fields.map((field) => `${field ?? ''}`.toLowerCase().replace(/[\s.,-]/g, ''));
}

/** A response may leave a field out: only those that both have are compared. */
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

const isSameAmount = (one: Bill, other: Bill): boolean =>
  one.toPay === other.toPay && one.details.join() === other.details.join();

/** Compares more than the total: with the same total there may be other goods, or a gift card that pays more. */
export const isSameBill = (one: Bill, other: Bill): boolean =>
  isSameAmount(one, other) && isSameDestination(one.destination, other.destination);

/** What has changed since the customer agreed; undefined when nothing has. */
export function changeSince(shown: Bill, now: Bill) {
  if (isSameBill(shown, now)) return undefined;
  return isSameAmount(shown, now) ? ERROR_CODES.DELIVERY_HAS_CHANGED : ERROR_CODES.BAG_HAS_CHANGED;
}
