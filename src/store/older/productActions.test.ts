import { setUpSandboxApp } from '@/services/testing/sandboxApp';
import { store } from '@/store';

import { ToastReset } from '../toasts';
import { ProductActions } from '.';

const app = setUpSandboxApp();
beforeEach(async () => {
  await app.reset();
  await app.enterShop();
  store.dispatch(ToastReset());
});

const toasts = () => store.getState().app.toasts.map(({ text }) => text);
const sizes = () => app.sandbox.world.catalogue.products.flatMap(({ variants }) => variants);
const soldOut = () => sizes().find(({ stock, isRestock }) => stock === 0 && isRestock)!.sku;
const userEmail = 'one@example.com';

test('a restock request subscribes to the newsletter only if the customer has ticked the box', async () => {
  const request = { userEmail, selectedSkuId: soldOut() };
  await store.dispatch(ProductActions.submitRequest({ userEmail }, request));
  expect(app.sentTo('newsletter')).toHaveLength(0);
  await store.dispatch(ProductActions.submitRequest({ userEmail, termsAndConditions: true }, request));
  expect(JSON.parse(app.sentTo('newsletter')[0]!.body)).toEqual({ userEmail, source: 'KST_CA_EN_NEWSLETTER_APP' });
  expect(toasts()).toEqual([]);
});

test.each<[string, () => string, () => void]>([
  ['for a size in stock', () => sizes().find(({ stock }) => stock > 0)!.sku, () => undefined],
  ['during an outage of the gateway', soldOut, () => (app.sandbox.settings.down = ['gateway'])],
])('a restock request %s resolves with false and shows one toast', async (_, sku, goWrong) => {
  goWrong();
  const asked = ProductActions.submitRequestNotification({ userEmail }, { userEmail, selectedSkuId: sku() });
  expect(await store.dispatch(asked)).toBe(false);
  expect(toasts()).toEqual(['An error has occurred']);
});

test('fetching an unknown product resolves with undefined and shows one toast', async () => {
  const { id } = app.sandbox.world.catalogue.products[0]!;
  const open = (productId: string) => store.dispatch(ProductActions.fetchProduct({ productId, loader: true }));
  expect(await open(id)).toMatchObject({ id });
  expect(await open('unknown')).toBeUndefined();
  expect(toasts()).toEqual(['Product not available at the moment']);
});
