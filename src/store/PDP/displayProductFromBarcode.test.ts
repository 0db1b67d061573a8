import { setUpSandboxApp, waitUntil } from '@/services/testing/sandboxApp';
import { store } from '@/store';

import { cleanProduct, displayProductFromBarcode, popProductFromPocket, setTagScannerState } from '.';

const app = setUpSandboxApp();

beforeEach(async () => {
  await app.reset();
  await app.enterShop();
  store.dispatch(cleanProduct());
  store.dispatch(setTagScannerState('camera'));
});

const slot = () => store.getState().PDP;
const read = (text: string) => store.dispatch(displayProductFromBarcode(text));

test('a tag that the camera reads twice opens its product once, and the home tab its category', async () => {
  await Promise.all([read(' 10204003000 '), read(' 10204003000 ')]);
  expect(slot().pocket).toHaveLength(1);
  expect(slot().product?.id).toBe('10204003');
  await waitUntil(() => !!store.getState().subCategories.home.categoryId);
  expect(store.getState().subCategories.home.categoryId).toBe(slot().product?.primaryCategoryId);
});

test.each([
  // text of the barcode → what the scanner shows, products asked for
  ['  ', 'notfound', 0],
  ['..', 'notfound', 0],
  ['../baskets?x', 'notfound', 1],
  ['999', 'notfound', 1],
])('a barcode that reads "%s" leads back to the scanner', async (text, view, asked) => {
  await read(text);
  expect(slot()).toMatchObject({ tagScannerState: view, pocket: [], product: null });
  expect(app.sentTo('/products/')).toHaveLength(asked);
  expect(app.sentTo('/baskets?')).toHaveLength(0);
});

test('a customer who leaves while the product loads finds no message in the scanner', async () => {
  app.cutAfter(0);
  const opening = read('10204003');
  store.dispatch(popProductFromPocket());
  await opening;
  expect(slot().tagScannerState).toBe('loading');
});
