import type { Basket } from '@/domain/basket';
import type { ShopOrder } from '@/domain/order';
import { getGiftCardsOnBasket, getOrderTotal, linesOf } from '@/services/cart/basketLines';

/** What a customer agrees to by paying. */
export interface Bill {
  /** For a card or wallet, in cents. */
  toPay: number;
  /** What each gift card pays, and how many there are of each size. */
  details: string[];
}

/** How many there are of each size, in no order. */
export const piecesOf = (bag: Basket | ShopOrder): string[] =>
  linesOf(bag).map(({ product_id, quantity }) => `${product_id}: ${quantity}`);

const toCents = (dollars: number) => Math.round(dollars * 100);

export const billOf = (bag: Basket | ShopOrder): Bill => ({
  toPay: toCents(getOrderTotal(bag)),
  details: [
    ...getGiftCardsOnBasket(bag).map(({ c_giftCardNumber, amount }) => `${c_giftCardNumber}: ${toCents(amount)}`),
    ...piecesOf(bag),
  ].sort(),
});

/** Compares more than the total: with the same total there may be other goods, or a gift card that pays more. */
export const isSameBill = (one: Bill, other: Bill): boolean =>
  one.toPay === other.toPay && one.details.join() === other.details.join();
