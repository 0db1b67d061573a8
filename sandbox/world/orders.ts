import type { Basket } from './baskets';
import type { World } from './index';
import { spend, takeBackPoints } from './memberships';
import type { Payment } from './payments';

export type Order = {
  number: string;
  customerId: string;
  status: 'created' | 'failed';
  /** The payment for which it has failed. */
  refused?: Payment;
  /** The basket as it was bought: a cancelled order gives it back. */
  basket: Basket;
  hasGivenBasketBack: boolean;
  /** Gift cards that were bought with it, by number. */
  giftCards: string[];
  /** In cents. */
  total: number;
  payments: (Payment & {
    amount: number;
    isCharged: boolean;
    /** What its payment page sends the customer back with. Each counts for this payment alone. */
    results: { paid: string; refused: string };
  })[];
  /** Lines, totals and addresses as the shop answered them when the order was placed. */
  document: Record<string, unknown>;
};

/** A charge that the provider accepts; gift cards lose the amount, and lose it again when they are asked again. */
export function charge(world: World, order: Order, payment: Order['payments'][number]): boolean {
  const giftCard = world.giftCards.find(({ number }) => number === payment.giftCard?.number);
  if (payment.isCharged && !giftCard) return true;
  if (payment.verdict || (giftCard && giftCard.balance < payment.amount)) return false;
  if (giftCard) giftCard.balance -= payment.amount;
  payment.isCharged = true;
  book(world, 'charge', order, payment);
  return true;
}

function book(world: World, kind: 'charge' | 'refund', order: Order, payment: Order['payments'][number]) {
  const { id, methodId, amount } = payment;
  world.books.push({ kind, order: order.number, payment: id, method: methodId, amount });
}

/** What an order takes from the shelves and from the member's points; -1 brings it back. */
export function takeGoods(
  { catalogue, customers }: World,
  { lines, customerId, pointsToSpend }: Basket,
  times: 1 | -1,
) {
  for (const { sku, quantity } of lines) catalogue.variantBySku.get(sku)!.variant.stock -= times * quantity;
  const membership = customers.list.find(({ id }) => id === customerId)?.membership;
  if (membership && pointsToSpend) spend(membership, times * pointsToSpend);
}

/** Money, goods and basket go back, each once. */
export function cancelOrder(world: World, order: Order) {
  order.status = 'failed';
  for (const payment of order.payments.filter(({ isCharged }) => isCharged)) {
    const giftCard = world.giftCards.find(({ number }) => number === payment.giftCard?.number);
    if (giftCard) giftCard.balance += payment.amount;
    payment.isCharged = false;
    book(world, 'refund', order, payment);
  }
  if (order.hasGivenBasketBack) return;
  order.hasGivenBasketBack = true;
  takeGoods(world, order.basket, -1);
  const buyer = world.customers.list.find(({ id }) => id === order.customerId);
  if (buyer) takeBackPoints(buyer.membership, order.number);
  for (const giftCard of world.giftCards) if (order.giftCards.includes(giftCard.number)) giftCard.balance = 0;
  // In front of what the customer has begun since: the first basket is the bag.
  world.baskets.unshift({ ...order.basket, payments: [] });
}
