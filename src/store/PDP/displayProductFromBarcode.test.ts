import { setUpSandboxApp, waitUntil } from '@/services/testing/sandboxApp';

function loadApp() {
  return {
    store: jest.requireActual<typeof import('@/store')>('@/store').store,
    PDP: jest.requireActual<typeof import('.')>('.'),
  };
}

const { app, m } = setUpSandboxApp(loadApp);

beforeEach(async () => {
  await app.reset();
  await app.enterShop();
  m.store.dispatch(m.PDP.cleanProduct());
  m.store.dispatch(m.PDP.setTagScannerState('camera'));
});

const slot = () => m.store.getState().PDP;
const read = (text: string) => m.store.dispatch(m.PDP.displayProductFromBarcode(text));

test('a tag that the camera reads twice opens its product once, and the home tab its category', async () => {
  await Promise.all([read(' 10204003000 '), read(' 10204003000 ')]);
  expect(slot().pocket).toHaveLength(1);
  expect(slot().product?.id).toBe('10204003');
  await waitUntil(() => !!m.store.getState().subCategories.home.categoryId);
  expect(m.store.getState().subCategories.home.categoryId).toBe(slot().product?.primaryCategoryId);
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
  m.store.dispatch(m.PDP.popProductFromPocket());
  await opening;
  expect(slot().tagScannerState).toBe('loading');
});
