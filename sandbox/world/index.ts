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
  /** Orders placed in the app. */
  orders: Order[];
  /** Sample order history, newest first for each customer. */
  pastOrders: PastOrder[];
  giftCards: GiftCard[];
  savedCards: SavedCard[];
  walletSessions: WalletSession[];
  books: BookEntry[];
  restockRequests: RestockRequest[];
  reviews: ReturnType<typeof createReviews>;
  /** Authors of submitted reviews by style, to detect duplicates. */
  sentReviews: { styleId: string; author: string; userId: unknown }[];
  /** Uploaded review photos as JPEG files. */
  sentPhotos: Buffer[];
  content: ReturnType<typeof createContent>;
  flags: ReturnType<typeof createFlags>;
  /** The shop's cached responses, by URL. */
  shopCache: Map<string, unknown>;
  /** Events reported by the app, and e-mails that the services would have sent. */
  records: AppRecord[];
};

/** Creates all data of the local shop. The catalogue, stores, customers and pages are the same every time. */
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
    shopCache: new Map(),
    records: [],
  };
}
