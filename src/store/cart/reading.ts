import type { Basket } from '@/domain/basket';
import type { ShopProduct } from '@/domain/product';
import { countryTranslator, mergedTranslator } from '@/localisation';
import { ERROR_CODES } from '@/runtime/errorCodes';
import { LogLevel } from '@/runtime/LogService';
import { QAV } from '@/runtime/QAV';
import { getProductIdsFromBasket } from '@/services/cart/basketLines';
import { getProductsContent, getUserBaskets } from '@/services/cart/baskets';
import { joinBaskets, type Loss } from '@/services/cart/joinBaskets';
import { isBasketGone, isRefusal } from '@/services/http/client';
import { logged, succeeds } from '@/services/logged';

import { isBeingPaid } from '../orderStage';
import { sameCustomer } from '../profile/customerOf';
import { addToast } from '../toasts';
import { createOperation, type StoreAccess, ToldFailure } from './operation';
import { clearProductContent, takeBasket, takeProducts } from './slice';

type Settle = (store: StoreAccess, customerId: string) => Promise<{ state: 'none' | 'paid' | 'cancelled' | 'unknown' }>;
let settleOrder: Settle;

/** Hands in who finds out what has become of an order that was left open. */
export const connectOpenOrders = (settle: Settle): void => {
  settleOrder = settle;
};

const customerOf = ({ getState }: StoreAccess) => getState().userProfile.customerID ?? '';

/** Another basket of the customer has gone, and the bag could not take over all that was in it. */
function tellOfLoss({ dispatch, getState }: StoreAccess, customerId: string, { name, reason }: Loss): void {
  if (getState().userProfile.customerID !== customerId) return;
  const texts = {
    soldOut: countryTranslator.t('checkout.cartItem.outOfStock'),
    tooFew: mergedTranslator.t('toasts.CartActions.updateCartQuantity/OutOfStock'),
    notApplied: mergedTranslator.t('checkout.promoCode.promoCodeNotApplied'),
  };
  dispatch(addToast('CartSlice', `${name}: ${texts[reason]}`, undefined, LogLevel.Info));
}

/** For readings after which all products are read. */
async function readLines(store: StoreAccess, customerId = customerOf(store)): Promise<Basket> {
  const { dispatch, getState } = store;
  if (isBeingPaid(getState())) return getState().cartNew.basket;
  const { state } = await settleOrder(store, customerId);
  // A confirmation that was closed at once doesn't need the bag any more.
  const isShown = state === 'paid' && getState().checkoutSlice.stage === 'placed';
  if (isShown || state === 'unknown') return getState().cartNew.basket;
  const basket = await dispatch(
    takeBasket(async () => {
      const [bag, ...others] = await getUserBaskets(customerId);
      return others.length ? joinBaskets(customerId, (loss) => tellOfLoss(store, customerId, loss)) : bag;
    }),
  ).unwrap();
  // Requests that are given no basket take this one.
  if (getState().userProfile.customerID === customerId) QAV.BASKET_ID = basket.basket_id;
  return basket;
}

/**
 * The customer's bag. While an order holds its lines, the bag stays as it is: the shop would answer an empty one. That
 * goes for one that is being paid, and for one of which nobody knows yet whether it is paid. Once it is, the bag shows
 * what was bought, together with the confirmation.
 */
export async function readBasket(store: StoreAccess, customerId?: string): Promise<Basket> {
  const basket = await readLines(store, customerId);
  completeProducts(store);
  return basket;
}

/**
 * Unless the shop itself refuses a change, the change may have been made: the response got lost, or a gateway sent one in
 * the shop's place. Then the bag tells, and a second try isn't needed.
 */
export async function orFound<Result>(
  store: StoreAccess,
  send: () => Promise<Result>,
  isMade: (bag: Basket) => boolean,
): Promise<Result | Basket> {
  const isWanted = sameCustomer(store.getState);
  try {
    return await send();
  } catch (failure) {
    if (isRefusal(failure) || isBasketGone(failure) || !isWanted()) throw failure;
    const bag = await readBasket(store).catch(() => undefined);
    if (!bag || !isMade(bag)) throw failure;
    return bag;
  }
}

/** The products of the lines that the bag has now. */
export const fetchProductsContent = ({ dispatch, getState }: StoreAccess): Promise<ShopProduct[]> =>
  dispatch(
    takeProducts(async () => {
      const skus = [...new Set(getProductIdsFromBasket(getState().cartNew.basket))];
      const products = skus.length > 0 ? await getProductsContent(skus) : [];
      // What the shop no longer has is sold out: it gets its row, so that it can be removed.
      const gone = skus.filter((sku) => !products.some(({ id }) => id === sku));
      return [...products, ...gone.map((id) => ({ id, inventory: { stock_level: 0 } }))];
    }),
  ).unwrap();

/** For readings that nobody waits for. A failure doesn't matter: the next reading makes up for it. */
export const onTheSide = (reading: Promise<unknown>): void => {
  void succeeds(logged('CartSlice', 'Error while refreshing the bag', () => reading));
};

/** Any basket that the shop answers may hold a line of another device, which has no row without its product. */
export function completeProducts(store: StoreAccess): void {
  const { basket, products } = store.getState().cartNew;
  const isHeld = (sku: string) => products.some(({ id }) => id === sku);
  if (!getProductIdsFromBasket(basket).every(isHeld)) onTheSide(fetchProductsContent(store));
}

/** After a change: what the shop makes of it, and what has happened elsewhere meanwhile. */
export const refreshBag = (store: StoreAccess): void =>
  onTheSide(readLines(store).finally(() => fetchProductsContent(store)));

/** Reads the basket alone: badge, totals, and the rows as far as they are known. */
export const fetchUserBaskets = createOperation(
  'fetchUserBaskets',
  { failure: 'Error while fetching user baskets', code: ERROR_CODES.FETCH_ALL_BASKET_INFO },
  (customerId: string, store) => readBasket(store, customerId),
);

/** Reads the bag with the present stock of its rows. */
export const getAllInfoForBasket = createOperation(
  'getAllInfoForBasket',
  { failure: 'Error while reading the bag' },
  async (_: void, store) => {
    try {
      await readLines(store);
    } catch (error) {
      store.dispatch(clearProductContent());
      throw new ToldFailure(ERROR_CODES.FETCH_ALL_BASKET_INFO, error);
    }
    await fetchProductsContent(store);
  },
);
