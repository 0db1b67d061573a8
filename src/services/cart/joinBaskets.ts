import type { Basket, BasketLine } from '@/domain/basket';
import { isRefusal } from '@/services/http/client';
import { logged, succeeds } from '@/services/logged';

import { linesOf } from './basketLines';
import { addItemToBasket, deleteBasket, getUserBaskets } from './baskets';

/** What makes a line of its own: gift cards for two friends stay apart. */
const contentOf = (line: BasketLine) => ({
  product_id: line.product_id,
  c_giftCardFrom: line.c_giftCardFrom,
  c_giftCardTo: line.c_giftCardTo,
  c_giftCardToEmail: line.c_giftCardToEmail,
  c_giftCardMessage: line.c_giftCardMessage,
});

function countOf(basket: Basket, line: BasketLine): number {
  const content = JSON.stringify(contentOf(line));
  const same = linesOf(basket).filter((other) => JSON.stringify(contentOf(other)) === content);
  return same.reduce((sum, { quantity }) => sum + quantity, 0);
}

async function join(customerId: string): Promise<Basket> {
  const [first, ...others] = await getUserBaskets(customerId);
  let bag = first;
  const takeOver = async (other: Basket) => {
    for (const line of linesOf(other)) {
      // Who sees an empty bag puts the same piece into it again. It also makes a second try harmless.
      const quantity = countOf(other, line) - countOf(bag, line);
      if (quantity <= 0) continue;
      try {
        bag = await addItemToBasket(bag.basket_id, { ...contentOf(line), quantity });
      } catch (error) {
        // Sold out meanwhile. Without an answer the basket stays, and the next reading tries again.
        if (!isRefusal(error)) throw error;
      }
    }
    await deleteBasket(other.basket_id);
  };
  for (const other of others) {
    await succeeds(logged('CartSlice', 'Error while joining baskets', () => takeOver(other)));
  }
  return bag;
}

const underWay = new Map<string, Promise<Basket>>();

/**
 * A customer has one bag. While its order waits for a payment, another device may begin a second basket; once the
 * order is cancelled there are two. The first takes over what is in the others. Concurrent callers share the work.
 */
export function joinBaskets(customerId: string): Promise<Basket> {
  const joining = underWay.get(customerId) ?? join(customerId).finally(() => underWay.delete(customerId));
  underWay.set(customerId, joining);
  return joining;
}
