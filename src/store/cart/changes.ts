import { appsFlyerAddToCartEvent } from '@/analytics/attributionEvents';
import type { Basket, BasketLine } from '@/domain/basket';
import { linesOf } from '@/services/cart/basketLines';
import { addItemToBasket, updateCartItem } from '@/services/cart/baskets';
import { faultOf, statusOf } from '@/services/http/client';
import { FaultType, HttpStatusCode } from '@/services/http/faults';
import { getProductPrice } from '@/utilities/prices';

import { ga4AddItemToCart, ga4CartItemRemoved } from '../analytics';
import { marketingCloudAddToCartEvent, marketingCloudUpdateLineItemEvent } from '../marketingCloud';
import { createOperation, type StoreAccess, ToldFailure } from './operation';
import { completeProducts, onTheSide, readBasket, readProducts, refreshBag } from './reading';
import { createRow, selectCartRows } from './rows';
import { takeBasket } from './slice';
import { inTurn } from './turns';

const causeOf = (failure: unknown) => (failure instanceof ToldFailure ? failure.cause : failure);

/** Makes a change once those before it are through. */
function change(store: StoreAccess, make: () => Promise<void>): Promise<void> {
  const customerOf = () => store.getState().userProfile.customerID;
  const customerId = customerOf();
  return inTurn(async () => {
    if (customerOf() !== customerId) throw new Error('The customer has left.');
    try {
      await make();
    } catch (failure) {
      // The shop refuses what no longer fits its bag or its stock: show both as they are now.
      if (statusOf(causeOf(failure))) refreshBag(store);
      throw failure;
    }
  });
}

const take = ({ dispatch }: StoreAccess, send: () => Promise<Basket>) => dispatch(takeBasket(send)).unwrap();

/** A line with its row, and the bag around it: events tell of them as they were before the change. */
function lineBefore({ getState }: StoreAccess, itemId: string) {
  const { basket } = getState().cartNew;
  return {
    basket,
    line: linesOf(basket).find(({ item_id }) => item_id === itemId),
    row: selectCartRows(getState()).find((row) => row.itemId === itemId),
  };
}

const journeyOf = (line: BasketLine, quantity: number) => ({
  _id: line.c_variationGroupId ?? '',
  quantity,
  price: getProductPrice(line),
  name: line.product_name,
});

function reportRemoval({ dispatch }: StoreAccess, { basket, line, row }: ReturnType<typeof lineBefore>): void {
  if (!line || !row) return;
  void dispatch(ga4CartItemRemoved({ basket, productToRemove: row }));
  void dispatch(marketingCloudUpdateLineItemEvent(journeyOf(line, 0)));
}

async function changeQuantity(store: StoreAccess, itemId: string, quantity: number): Promise<void> {
  const before = lineBefore(store, itemId);
  const { basket, line, row } = before;
  try {
    await take(store, () => updateCartItem(basket.basket_id, itemId, { quantity }));
  } catch (error) {
    const isLimit = faultOf(error) === FaultType.ProductItemNotAvailableException;
    throw new ToldFailure(isLimit ? 'checkout.errors.updateItemQuantity' : 'generalErrors.default', error);
  }
  refreshBag(store);
  // The reports know no smaller quantity: they take it for a removal.
  if (!line || line.quantity >= quantity) return reportRemoval(store, before);
  if (row) {
    void store.dispatch(ga4AddItemToCart({ basket, productToAdd: row }));
    void store.dispatch(marketingCloudAddToCartEvent(journeyOf(line, quantity)));
  }
}

/** The row of the new line appears, and the events tell of it. */
async function showNewLine(store: StoreAccess, basket: Basket, line: BasketLine): Promise<void> {
  const product = (await readProducts(store)).find(({ id }) => id === line.product_id);
  if (!product) return;
  const productToAdd = createRow(line, product);
  appsFlyerAddToCartEvent({ basket, productToAdd });
  void store.dispatch(ga4AddItemToCart({ basket, productToAdd }));
}

async function addLine(store: StoreAccess, sku: string, quantity: number): Promise<void> {
  const { basket_id } = store.getState().cartNew.basket;
  const basket = await take(store, () => addItemToBasket(basket_id, { product_id: sku, quantity }));
  const line = linesOf(basket).find(({ product_id }) => product_id === sku);
  if (!line) return refreshBag(store);
  void store.dispatch(marketingCloudAddToCartEvent(journeyOf(line, quantity)));
  onTheSide(showNewLine(store, basket, line).finally(() => readBasket(store).then(() => completeProducts(store))));
}

/** Puts a size into the bag. One that is there already gets more pieces. */
export const addProductToCart = createOperation(
  'addProductToCart',
  { failure: 'Error while adding product to cart', text: 'checkout.errors.addItemToCart' },
  ({ productId: sku, quantity = 1 }: { productId: string; quantity?: number }, store) =>
    change(store, async () => {
      let { basket } = store.getState().cartNew;
      const findLine = () => linesOf(basket).find(({ product_id }) => product_id === sku);
      // More pieces are counted from what the shop has: another device may have changed the line.
      if (!basket.basket_id || findLine()) basket = await readBasket(store);
      const line = findLine();
      if (line) return changeQuantity(store, line.item_id, line.quantity + quantity);
      try {
        await addLine(store, sku, quantity);
      } catch (error) {
        // The bag may have been ordered on another device: the next one takes the product.
        if (statusOf(error) !== HttpStatusCode.NotFound) throw error;
        await readBasket(store);
        await addLine(store, sku, quantity);
      }
    }),
);
