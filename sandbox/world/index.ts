import type { Basket } from './baskets';
import { createCatalogue } from './catalogue';
import { createCategories } from './categories';
import { createContent, createFlags } from './content';
import { createCustomers } from './customers';
import type { Order } from './orders';
import { createPastOrders, type PastOrder } from './pastOrders';
import { type BookEntry, createGiftCards, type GiftCard, type SavedCard, type WalletSession } from './payments';
import { createPromoCodes, type PromoCode } from './promotions';
import type { AppRecord } from './records';
import { createReviews } from './reviews';
import type { RestockRequest } from './stock';
import { createStores } from './stores';
import type { Catalogue, Categories, Store } from './types';
import { fillWishlists } from './wishlists';

export type * from './types';

export type World = {
  catalogue: Catalogue;
  categories: Categories;
  stores: Store[];
  customers: ReturnType<typeof createCustomers>;
  /** Oldest first. */
  baskets: Basket[];
  promoCodes: PromoCode[];
  /** Placed since the start. */
  orders: Order[];
  /** Each customer's latest first. */
  pastOrders: PastOrder[];
  giftCards: GiftCard[];
  savedCards: SavedCard[];
  walletSessions: WalletSession[];
  books: BookEntry[];
  restockRequests: RestockRequest[];
  reviews: ReturnType<typeof createReviews>;
  /** Who has reviewed what since the start: nobody does it twice. */
  sentReviews: { styleId: string; author: string; userId: unknown }[];
  /** JPEG files of reviews. */
  sentPhotos: Buffer[];
  content: ReturnType<typeof createContent>;
  flags: ReturnType<typeof createFlags>;
  /** What the app has reported, and the mails that people would have got. */
  records: AppRecord[];
};

/** The same shop at every call: a catalogue, its stores, its customers and its pages. */
export function createWorld(): World {
  const categories = createCategories();
  const catalogue = createCatalogue();
  const customers = createCustomers();
  fillWishlists(customers, catalogue);
  return {
    catalogue,
    categories,
    stores: createStores(),
    customers,
    baskets: [],
    promoCodes: createPromoCodes(),
    orders: [],
    pastOrders: createPastOrders(catalogue),
    giftCards: createGiftCards(),
    savedCards: [],
    walletSessions: [],
    books: [],
    restockRequests: [],
    reviews: createReviews(),
    sentReviews: [],
    sentPhotos: [],
    content: createContent({ catalogue, categories }),
    flags: createFlags(),
    records: [],
  };
}
