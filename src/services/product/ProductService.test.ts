import * as locale from '@/localisation/locale';
import { setItem } from '@/platform/keyValueStore';
import { setUpSandboxApp } from '@/services/testing/sandboxApp';

import * as reviews from '../reviews/reviews';
import { postReview } from '../reviews/submission';
import { findStoresWithProduct } from '../stores/stores';
import * as service from './ProductService';
import { search } from './search';

const app = setUpSandboxApp();

beforeEach(async () => {
  await app.reset();
  await app.enterShop();
});

const products = () =>
  app.sandbox.world.catalogue.products.filter(({ isSearchable, style }) => isSearchable && style.brand === 'kestrine');
const lastQuery = () => Object.fromEntries(new URLSearchParams(app.requests.at(-1)!.path.split('?')[1]));
const lastBody = () => JSON.parse(app.requests.at(-1)!.body);
/** Ignores the response. The sandbox doesn't support some of these routes, but the tests only check the request. */
const send = (request: Promise<unknown>) => request.catch(() => undefined);

test.each([
  ['all products of the brand', [], { start: '0', refine_1: 'brand=Kestrine' }],
  ['an empty search field', [null], { q: '', refine_1: 'brand=Kestrine' }],
  [
    'a category with filters, leaving out empty ones',
    ['50% & more', 'tops', 3, 'most-liked', { c_refinementColor: [], c_clothingSize: ['S', 'M'] }],
    {
      q: '50% & more',
      start: '20',
      sort: 'most-liked',
      refine_1: 'brand=Kestrine',
      refine_2: 'cgid=tops',
      refine_3: 'c_clothingSize=S|M',
    },
  ],
])('sends the search parameters for %s', async (_, asked, expected) => {
  await search(...(asked as Parameters<typeof search>));
  const { locale, brandId, ...query } = lastQuery();
  expect(query).toEqual({ expand: 'prices,images', start: '0', count: '10', ...expected });
});

test('loads a product with its badges, then refreshes hearts and stock', async () => {
  const [shown] = products();
  const badges = shown!.badges.map((name, rank) => ({ name, rank, badgeText: name }));
  const product = await service.ProductService.fetchProductById(shown!.id, badges);
  expect(product).toMatchObject({ id: shown!.id, badges, heartCount: shown!.heartCount });
  expect(Object.values(product.skus).flat()).not.toHaveLength(0);

  shown!.heartCount += 1;
  const [bought] = shown!.variants;
  bought!.stock = 0;
  const refreshed = await service.ProductService.fetchProductAvailabilityByProduct(Object.freeze(product));
  expect(refreshed.heartCount).toBe(product.heartCount + 1);
  const sizes = Object.values(refreshed.skus).flat();
  expect(sizes).toHaveLength(Object.values(product.skus).flat().length);
  expect(sizes.find(({ skuId }) => skuId === bought!.sku)).toMatchObject({ inventory: { stockLevel: 0 } });
});

test('shows the price of a size that costs more than the others when that size is opened', async () => {
  const costOf = ({ prices }: { prices: { CA: number } }) => prices.CA;
  const shown = products().find(({ offer, variants }) => !offer && new Set(variants.map(costOf)).size > 1)!;
  const dearest = shown.variants.toSorted((a, b) => costOf(b) - costOf(a))[0]!;
  const price = costOf(dearest);
  const product = await service.ProductService.fetchProductById(dearest.sku);
  expect(product).toMatchObject({ id: shown.id, listPrice: price, salePrice: price, priceMax: price });
});

test('loads long lists in batches and keeps their order', async () => {
  const ids = products()
    .slice(0, 25)
    .map(({ id }) => id)
    .reverse();
  const { data, total } = await service.ProductService.getByIds(ids);
  expect(data.map(({ id }) => id)).toEqual(ids);
  expect(total).toBe(25);
  expect(app.requests).toHaveLength(2);

  app.cutAfter(1);
  await expect(service.ProductService.getByIds(ids)).rejects.toThrow();
});

test("encodes product ids as one path segment, and rejects ids that can't be encoded", async () => {
  const { ProductService, getByIds } = service;
  const requests = (id: string) => [
    () => ProductService.getById(id),
    () => ProductService.getAvailabilityById(id),
    () => ProductService.getCrossSellRecommendations(id),
    () => getByIds(['1', id]),
  ];
  for (const id of ['', '.', '..']) {
    for (const request of requests(id)) await expect(request()).rejects.toThrow("can't be used as a path segment");
  }
  expect(app.requests).toEqual([]);

  for (const request of requests('../customers/1?x=(2),3')) await send(request());
  const encoded = '..%2Fcustomers%2F1%3Fx%3D(2)%2C3';
  expect(app.requests.map(({ path }) => path.split('?')[0])).toEqual([
    `/shop/products/${encoded}`,
    `/shop/products/${encoded}/availability`,
    `/shop/products/${encoded}/recommendations`,
    `/shop/products/(1,${encoded})`,
  ]);
});

test('finds stores by postal code, or by position if the postal code is empty', async () => {
  const sku = products()[0]!.variants[0]!.sku;
  const place = { sku, brand: 'kestrine', country: 'ca', radius_meters: '50000' };
  await findStoresWithProduct(sku, -73.5, 45.5, 'H2X 1Y4');
  expect(lastQuery()).toEqual({ ...place, postalCode: 'H2X 1Y4' });
  await findStoresWithProduct(sku, -73.5, 45.5, '');
  expect(lastQuery()).toEqual({ ...place, latitude: '45.5', longitude: '-73.5' });
});

test.each([
  ['without a subscriber record', undefined, null],
  ['with an unreadable subscriber record', '"{"', null],
  ['with the subscriber record of a sign-in', JSON.stringify('{"CustomerID":"key-1"}'), 'key-1'],
])('requests an e-mail for when a size is back in stock: %s', async (_, record, subscriberKey) => {
  if (record) await setItem('subscriberKey', record);
  const awaited = app.sandbox.world.catalogue.products
    .flatMap(({ variants }) => variants)
    .find(({ stock, isRestock }) => stock === 0 && isRestock)!;
  const request = { userEmail: 'one@example.com', selectedSkuId: awaited.sku, firstName: 'One' };
  expect((await service.ProductService.postNotifyRequest(request)).data).toEqual({ success: true });
  const sent = {
    email: 'one@example.com',
    skus: [awaited.sku],
    language: 'EN',
    country: 'CA',
    brand: 'Kestrine',
    mobileApp: true,
    subscriberKey,
    firstName: 'One',
  };
  expect(lastBody()).toEqual(sent);
  const isFrench = jest.spyOn(locale, 'isFrench').mockReturnValue(true);
  await service.ProductService.postNotifyRequest(request);
  isFrench.mockRestore();
  expect(lastBody()).toEqual({ ...sent, language: 'FR' });
});

test('requests reviews in the chosen order', async () => {
  const { getRating } = reviews;
  await send(getRating({ productId: '1' }));
  expect(lastQuery()).toMatchObject({ sortByDate: 'desc', filterRating: '[]', limit: '5', offset: '0' });
  await send(getRating({ productId: '1', order: 'lowestToHighest', ratings: [5, 4], limit: 20 }));
  expect(lastQuery()).toMatchObject({ sortByRating: 'asc', filterRating: '[5,4]', limit: '20' });
  expect(lastQuery()).not.toHaveProperty('sortByDate');
  await send(getRating({ productId: '1', order: 'highestToLowest' }));
  expect(lastQuery()).toMatchObject({ sortByRating: 'desc' });
});

test("a review can't override the product or brand it is submitted for", async () => {
  await send(postReview(7, { title: 'Nice', productId: '8', brand: 'tovrin' }, 'me'));
  const expected = { title: 'Nice', productId: '7', userId: 'me', locale: 'en_CA', country: 'CA', brand: 'kestrine' };
  expect(lastBody()).toEqual(expected);
});
