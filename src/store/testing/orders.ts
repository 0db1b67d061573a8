import { setShippingMethod } from '@/services/cart/baskets';
import { sendShippingAddress } from '@/services/cart/delivery';
import { type setUpSandboxApp, waitUntil } from '@/services/testing/sandboxApp';

import { store } from '..';
import { addProductToCart, getAllInfoForBasket } from '../cart';

type App = ReturnType<typeof setUpSandboxApp>;

/** Sets address and delivery method. Only the payment is missing afterwards. */
export async function chooseDelivery(): Promise<void> {
  const { basket_id, shipments } = store.getState().cartNew.basket;
  const address = { firstName: 'Ann', lastName: 'Lee', addressOne: '1 King St', city: 'Toronto', state: 'ON' };
  const shipment = shipments![0]!.shipment_id;
  await sendShippingAddress({ ...address, country: 'CA', zipcode: 'M5H 1A1' }, basket_id, shipment);
  await setShippingMethod('CAN Next Day Ecom', basket_id, shipment, '');
  await store.dispatch(getAllInfoForBasket());
}

/** Returns a size in stock that isn't listed in `others`. */
export const newSku = ({ sandbox }: App, others: readonly string[] = []): string =>
  sandbox.world.catalogue.products
    .filter(({ prices }) => prices.CA > 60 && prices.CA < 200)
    .flatMap(({ variants }) => variants)
    .find((variant) => variant.stock > 5 && !others.includes(variant.sku))!.sku;

/**
 * Adds an item that isn't in `others` to the bag, and sets address and delivery method. Only the payment is missing
 * afterwards. Resolves with the item's sku.
 */
export async function fillBag(app: App, others: readonly string[] = []): Promise<string> {
  const sku = newSku(app, others);
  await store.dispatch(addProductToCart({ productId: sku }));
  await chooseDelivery();
  return sku;
}

/** Reads the bag until the outcome of the last order is known. The shop lists a new order late. */
export const readSettledBag = (): Promise<void> =>
  waitUntil(async () => {
    await store.dispatch(getAllInfoForBasket());
    return store.getState().checkoutSlice.stage !== 'unknown';
  });

/** Amount paid for an order after refunds, in cents. */
export const paidFor = ({ sandbox: { world } }: App, number: string): number =>
  world.books
    .filter(({ order }) => order === number)
    .reduce((sum, { kind, amount }) => sum + (kind === 'charge' ? amount : -amount), 0);

/** Status, total and paid amount of all orders. Leaves out failed orders that are unpaid or fully refunded. */
export const standingOrders = (app: App) =>
  app.sandbox.world.orders
    .map(({ number, status, total }) => ({ status, total, paid: paidFor(app, number) }))
    .filter(({ status, paid }) => status !== 'failed' || paid !== 0);
