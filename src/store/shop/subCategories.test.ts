import { QAV } from '@/runtime/QAV';
import { setUpSandboxApp, waitUntil } from '@/services/testing/sandboxApp';
import { store } from '@/store';

import { fetchSubCategories, resetTabSubcategories, updateCategoryId } from './subCategories';

const app = setUpSandboxApp();

beforeEach(async () => {
  await app.reset();
  await app.enterShop();
  for (const tab of ['home', 'shop'] as const) store.dispatch(resetTabSubcategories({ tab }));
});

const slot = () => store.getState().subCategories;
const load = (categoryId: string, more = {}) =>
  store.dispatch(fetchSubCategories({ categoryId, tab: 'shop', ...more }));

test('stores the path to the loaded category, and the category that the customer opened first', async () => {
  store.dispatch(updateCategoryId({ tab: 'shop', categoryId: 'kst_dresses', categoryName: 'Dresses' }));
  await load('kst_dresses');
  expect(slot().shop).toMatchObject({
    openingTopCategoryId: 'kst_dresses',
    parentCategoryTree: [{ id: 'kst_clothing' }, { id: 'kst_dresses', name: 'Dresses' }],
    subCategories: [
      { categoryId: 'kst_dresses' },
      { categoryId: 'kst_dresses_midi' },
      { categoryId: 'kst_dresses_short' },
    ],
  });

  await load('kst_dresses_midi');
  // Loading a subcategory must not change the category shown in the list.
  expect(slot().shop).toMatchObject({ openingTopCategoryId: 'kst_dresses', categoryId: 'kst_dresses' });
  expect(slot().shop.parentCategoryTree).toHaveLength(3);

  store.dispatch(resetTabSubcategories({ tab: 'shop' }));
  await load('kst_dresses_midi', { isForDeeplinking: true });
  expect(slot()).toMatchObject({
    status: 'SUCCESS',
    currentTab: 'shop',
    home: { categoryId: '', subCategories: [] },
    shop: { openingTopCategoryId: 'kst_dresses_midi', categoryId: 'kst_dresses_midi', categoryName: 'Midi & Maxi' },
  });
});

test('leaves out categories that are hidden in menus', async () => {
  await load('root');
  const ids = slot().shop.subCategories.map(({ categoryId }) => categoryId);
  expect(ids).toContain('kst_sale');
  expect(ids).not.toContain('kst_linen');
  expect(slot().shop.parentCategoryTree).toEqual([]);
});

test("keeps the last category and logs an error when another category can't be loaded", async () => {
  await load('kst_dresses');
  const { shop } = slot();
  const reported = jest.fn();
  QAV.addErrorListener(reported);
  for (const id of ['gone', '../customers/1', '..', '']) await load(id);
  QAV.removeErrorListener(reported);
  expect(slot()).toMatchObject({ status: 'ERROR', shop });
  expect(reported).toHaveBeenCalledTimes(4);
  const paths = app.requests.map(({ path }) => path.split('?')[0]);
  expect(paths).toEqual(['kst_dresses', 'gone', '..%2Fcustomers%2F1'].map((id) => `/shop/categories/${id}`));
});

test.each([
  ['the customer has left the tab', () => resetTabSubcategories({ tab: 'shop' })],
  [
    'the customer has chosen another category',
    () => updateCategoryId({ tab: 'shop', categoryId: 'kst_tops', categoryName: 'Tops' }),
  ],
])('ignores a category that arrives after %s', async (_case, goOn) => {
  const late = load('kst_dresses', { isForDeeplinking: true });
  store.dispatch(goOn());
  const { shop } = slot();
  await late;
  expect(slot()).toMatchObject({ shop, status: 'DEFAULT' });
});

test('shows the category requested last, even if the response to an older request arrives later', async () => {
  app.sandbox.settings.delayMs = 50;
  const first = load('kst_dresses', { isForDeeplinking: true });
  await waitUntil(() => app.sentTo('/categories/').length === 1);
  app.sandbox.settings.delayMs = 0;
  await load('kst_tops', { isForDeeplinking: true });
  await first;
  expect(slot().shop).toMatchObject({ categoryId: 'kst_tops', openingTopCategoryId: 'kst_tops' });
});

test('opening a link to a category removes the old category at once, even if the new one fails to load', async () => {
  await load('kst_dresses', { isForDeeplinking: true });
  const loading = load('kst_tops', { isForDeeplinking: true });
  expect(slot().shop).toMatchObject({ categoryId: '', subCategories: [], awaited: { categoryId: 'kst_tops' } });
  await loading;
  expect(slot().shop).toMatchObject({ categoryId: 'kst_tops', openingTopCategoryId: 'kst_tops' });
  expect(slot().shop.awaited).toBeUndefined();

  await load('gone', { isForDeeplinking: true });
  expect(slot().shop).toMatchObject({ categoryId: '', awaited: { failure: 'gone' } });
  app.sandbox.settings.down = ['shop'];
  await load('kst_tops', { isForDeeplinking: true });
  expect(slot().shop).toMatchObject({ categoryId: '', awaited: { failure: 'unreachable' } });
});
