import type { Basket } from './baskets';
import type { World } from './index';
import type { Payment } from './payments';

export type Order = {
  number: string;
  customerId: string;
  status: 'created' | 'failed';
  isFraud: boolean;
  /** The basket as it was bought: a cancelled order gives it back. */
  basket: Basket;
  hasGivenBasketBack: boolean;
  /** In cents. */
  total: number;
  payments: (Payment & { amount: number; isCharged: boolean })[];
  /** Lines, totals and addresses as the shop answered them when the order was placed. */
  document: Record<string, unknown>;
};

/** A charge that the provider accepts; gift cards lose the amount. */
export function charge(world: World, order: Order, payment: Order['payments'][number]): boolean {
  if (payment.isCharged) return true;
  const giftCard = world.giftCards.find(({ number }) => number === payment.giftCard?.number);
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

/** Money, stock and basket go back, each once. */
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
  for (const { sku, quantity } of order.basket.lines) {
    world.catalogue.variantBySku.get(sku)!.variant.stock += quantity;
  }
  // In front of what the customer has begun since: the first basket is the bag.
  world.baskets.unshift({ ...order.basket, payments: [] });
}
