import { syteCheckoutComplete, syteProductView, syteResultClicked } from '@/analytics/visualSearch';
import { setUpSandboxApp, waitUntil } from '@/services/testing/sandboxApp';

import { store } from '..';
import {
  cleanRecommendations,
  fetchSelectedForYouItems,
  fetchShopTheLookProducts,
  fetchSimilarProducts,
  resetOpenedSku,
  saveOpenedSku,
} from '.';

const app = setUpSandboxApp();

beforeEach(async () => {
  await app.reset();
  await app.enterShop();
  store.dispatch(cleanRecommendations());
  store.dispatch(resetOpenedSku());
});

const slot = () => store.getState().recommendations;
const products = () =>
  app.sandbox.world.catalogue.products.filter(({ isSearchable, style }) => isSearchable && style.brand === 'kestrine');
const queryOf = (path = '') => Object.fromEntries(new URLSearchParams(path.split('?')[1]));

it("loads the products recommended to wear with a product, in the shop's order", async () => {
  const [dress] = products().filter(({ style }) => style.kind === 'dress');
  await store.dispatch(fetchShopTheLookProducts({ productId: dress!.id }));
  const ids = slot().shopTheLookProducts.map(({ actualId }) => actualId);
  expect(ids.length).toBeGreaterThan(2);
  expect(app.requests.at(-1)?.path).toContain(`/products/(${ids.join(',')})`);

  app.cutAfter(0);
  await store.dispatch(fetchShopTheLookProducts({ productId: dress!.id }));
  expect(slot().shopTheLookProducts).toHaveLength(ids.length);
});

it('loads recommendations based on the opened products, and clears them when the service fails', async () => {
  const [coat] = products().filter(({ style }) => style.kind === 'coat');
  for (const productId of [coat!.id, coat!.id]) store.dispatch(saveOpenedSku({ productId }));
  const load = () =>
    store.dispatch(fetchSelectedForYouItems({ session_skus: slot().skusOpenedDuringSession, UID: 'visitor' }));
  await load();
  const [first] = slot().productsSelectedForYou;
  expect(products().find(({ id }) => id === first?.sku)?.style.kind).toBe('coat');

  const [request] = app.sentTo('/personalization');
  expect(queryOf(request?.path)).toEqual({
    fields: '*',
    locale: 'en-CA',
    account_id: 'sandbox',
    sig: 'sandbox',
    feed: 'kestrine_en',
  });
  expect(request?.headers['content-type']).toBe('text/plain');
  expect(JSON.parse(request!.body)).toEqual({ session_skus: [coat!.id], user_uuid: 'visitor', model_version: 'A' });

  app.cutAfter(0);
  await load();
  expect(slot().productsSelectedForYou).toEqual([]);
});

it('loads similar styles for a picture whose address contains special characters', async () => {
  const [coat] = products().filter(({ style }) => style.kind === 'coat');
  // Warm up the service: on a busy machine its first search may take longer than the app's timeout.
  const account = 'account_id=sandbox&sig=sandbox&feed=kestrine_en';
  await fetch(`${app.sandbox.url}/visual-search/similars?q=sku:${coat!.id}&${account}`);
  app.requests.length = 0;
  const imageUrl = 'https://pictures.example/coat.jpg?a=1&feed=other#top';
  await store.dispatch(fetchSimilarProducts({ sku: coat!.id, imageUrl }));
  const [first] = slot().similarProducts;
  const found = products().find(({ id }) => id === first?.sku);
  expect(found?.style.kind).toBe('coat');
  expect(found?.style.id).not.toBe(coat!.style.id);
  expect(queryOf(app.sentTo('/similars')[0]?.path)).toMatchObject({ imageUrl, feed: 'kestrine_en' });
});

it("reports opened results and purchases to the tracker, and doesn't throw when the tracker is down", async () => {
  const visitor = { sessionId: '12345678', userId: 'visitor' };
  syteProductView('1020', visitor.sessionId, visitor.userId);
  syteResultClicked({ productId: '1020', info: { syteEventSource: 'camera', position: 0 }, ...visitor });
  const items = [{ id: '1020', quantity: 2, price: 30 }];
  syteCheckoutComplete({ orderId: '7', value: 60, currency: 'CAD', items, ...visitor });
  const events = () => app.sandbox.world.records.filter(({ kind }) => kind === 'visual-search');
  await waitUntil(() => events().length === 3);

  const common = { session_id: '12345678', syte_uuid: 'visitor' };
  const order = { id: '7', value: 60, currency: 'CAD', products: [{ sku: '1020', quantity: 2, price: 30 }] };
  expect(events()).toEqual(
    expect.arrayContaining([
      expect.objectContaining({ ...common, name: 'fe_page_view', tags: 'ecommerce', body: { sku: '1020' } }),
      expect.objectContaining({ name: 'fe_offer_click', tags: 'camera', body: { sku: '1020', position: 1 } }),
      expect.objectContaining({ name: 'checkout_complete', body: { rawData: JSON.stringify(order) } }),
    ]),
  );

  app.cutAfter(0);
  expect(() => syteProductView('1020')).not.toThrow();
});
