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

test('opens the product once when the camera reads its tag twice, and loads its category in the home tab', async () => {
  await Promise.all([read(' 10204003000 '), read(' 10204003000 ')]);
  expect(slot().pocket).toHaveLength(1);
  expect(slot().product?.id).toBe('10204003');
  await waitUntil(() => !!store.getState().subCategories.home.categoryId);
  expect(store.getState().subCategories.home.categoryId).toBe(slot().product?.primaryCategoryId);
});

test.each([
  // barcode text → scanner view, number of product requests
  ['  ', 'notfound', 0],
  ['..', 'notfound', 0],
  ['../baskets?x', 'notfound', 1],
  ['999', 'notfound', 1],
])('returns to the scanner when the barcode "%s" matches no product', async (text, view, asked) => {
  await read(text);
  expect(slot()).toMatchObject({ tagScannerState: view, pocket: [], product: null });
  expect(app.sentTo('/products/')).toHaveLength(asked);
  expect(app.sentTo('/baskets?')).toHaveLength(0);
});

test('shows no error in the scanner when the customer leaves while the product loads', async () => {
  app.cutAfter(0);
  const opening = read('10204003');
  store.dispatch(popProductFromPocket());
  await opening;
  expect(slot().tagScannerState).toBe('loading');
});
