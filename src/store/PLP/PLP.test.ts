import { setUpSandboxApp, waitUntil } from '@/services/testing/sandboxApp';
import { store } from '@/store';

import { getProductBadges } from '../productBadges';
import { heartCounted } from '../wishlist';
import {
  fetchSearchSuggestions,
  fetchSearchSuggestionsRequestCall,
  getProductList,
  getTemporalFilteredProductList,
  resetFiltersApplied,
  resetPLP,
  resetProductList,
  resetTemporalFilters,
  setAppliedFilters,
  setSearchTerm,
} from '.';

const app = setUpSandboxApp();

beforeEach(async () => {
  await app.reset();
  await app.enterShop();
  store.dispatch(resetPLP());
});

const list = () => store.getState().PLP;
const ids = () => list().productList.map(({ productId }) => productId);
type Request = Parameters<typeof getProductList>[0];
const load = (request: Request) => store.dispatch(getProductList(request));

test('loads a list page by page until it is complete', async () => {
  for (let page = 0; !list().allItemsFetched; page += 1) {
    await load({ searchTerm: 'dress', page });
    expect(list().status).toBe('SUCCESS');
  }
  const { total } = list();
  expect(total).toBeGreaterThan(10);
  expect(new Set(ids()).size).toBe(total);
  expect(list()).toMatchObject({ total, totalFiltered: total, status: 'SUCCESS' });
  expect(Object.keys(list().filters)).toEqual(expect.arrayContaining(['c_clothingSize', 'price']));

  // The screen dispatches `getProductList` again when the customer returns from a product page. Pages that are already
  // loaded must not be requested again.
  const sent = app.requests.length;
  await load({ searchTerm: 'dress' });
  await load({ searchTerm: 'dress', page: list().page });
  expect(app.requests).toHaveLength(sent);
  expect(ids()).toHaveLength(total);
});

test('adds a page only once when it is requested twice at the same time', async () => {
  await load({ searchTerm: 'dress' });
  await Promise.all([1, 1].map((page) => load({ searchTerm: 'dress', page })));
  expect(new Set(ids()).size).toBe(ids().length);
  expect(list()).toMatchObject({ page: 1, status: 'SUCCESS' });
});

test.each([
  ['another list is opened', () => resetPLP()],
  ['the list is emptied', () => resetProductList()],
  ['its filters are reset', () => resetFiltersApplied()],
  ['other filters are applied', () => setAppliedFilters({ sortBy: 'most-liked' })],
])('ignores a pending page of the previous list when %s', async (_, emptying) => {
  const late = load({ searchTerm: 'jeans' });
  store.dispatch(emptying());
  // The status must not stay FETCHING: screens would then not load the new list.
  expect(list().status).toBe('DEFAULT');
  await load({ searchTerm: 'dress' });
  const shown = ids();
  await late;
  expect(ids()).toEqual(shown);
  expect(shown).toHaveLength(10);
  expect(new Set(shown).size).toBe(10);
  expect(list().source).toMatchObject({ searchTerm: 'dress' });
});

test('counts the products for the filters being edited, using the latest selection only', async () => {
  await load({ searchTerm: 'dress' });
  const { total, productList } = list();
  const [one, other] = list().filters.c_refinementColor!.values;
  const count = (value: string) =>
    store.dispatch(
      getTemporalFilteredProductList({
        searchTerm: 'dress',
        filtersApplied: { c_refinementColor: [value] },
      }),
    );
  count(one!.value);
  count(other!.value);
  await new Promise((resolve) => setTimeout(resolve));
  // The end of the first request must not mark the second one as finished.
  expect(list().status).toBe('FETCHING');
  await waitUntil(() => list().status !== 'FETCHING');
  expect(list()).toMatchObject({ status: 'SUCCESS', totalFiltered: other!.hit_count, total });
  expect(list().productList).toBe(productList);

  count(one!.value);
  store.dispatch(resetTemporalFilters());
  expect(list()).toMatchObject({ status: 'DEFAULT', totalFiltered: total });
});

test('keeps the number of products for the edited filters when another page of the list arrives', async () => {
  await load({ searchTerm: 'dress' });
  const [color] = list().filters.c_refinementColor!.values;
  const filtersApplied = { c_refinementColor: [color!.value] };
  await store.dispatch(getTemporalFilteredProductList({ searchTerm: 'dress', filtersApplied }));
  await load({ searchTerm: 'dress', page: 1 });
  expect(list()).toMatchObject({ page: 1, totalFiltered: color!.hit_count });
  store.dispatch(resetTemporalFilters());
  expect(list().totalFiltered).toBe(list().total);
});

test('keeps the list when a page fails, and can request the page again', async () => {
  await load({ searchTerm: 'dress' });
  app.cutAfter(0);
  await load({ searchTerm: 'dress', page: 1 });
  expect(list()).toMatchObject({ status: 'ERROR', page: 0 });
  app.cutAfter(Infinity);
  await load({ searchTerm: 'dress', page: 1 });
  expect(list()).toMatchObject({ status: 'SUCCESS', page: 1 });
});

test('adds badges to the products', async () => {
  await store.dispatch(getProductBadges());
  const ranks = store.getState().productBadges.map(({ rank }) => rank);
  expect(ranks).toEqual([...ranks].sort((a, b) => a - b));
  await load({ searchTerm: 'dress' });
  expect(list().productList.some(({ badges }) => badges?.length)).toBe(true);
});

test("updates the heart count on the product's tile at once", async () => {
  await load({ searchTerm: 'dress' });
  const [first, second] = list().productList;
  const { productId, heartCount } = first!;
  const count = (change: 1 | -1) => store.dispatch(heartCounted({ productId, change }));
  count(1);
  expect(list().productList[0]).toMatchObject({ heartCount: heartCount + 1 });
  expect(list().productList[1]).toBe(second);
  for (let taps = heartCount + 5; taps > 0; taps -= 1) count(-1);
  expect(list().productList[0]?.heartCount).toBe(0);
});

test('suggests products for the latest search text only', async () => {
  const suggest = (term: string) => store.dispatch(fetchSearchSuggestions(term, []));
  suggest('jeans');
  suggest('dress');
  await new Promise((resolve) => setTimeout(resolve));
  expect(list()).toMatchObject({ searchRequestPending: true, searchSuggestion: [] });
  await waitUntil(() => !list().searchRequestPending);
  const suggested = list().searchSuggestion;
  expect(suggested).toEqual(await fetchSearchSuggestionsRequestCall('dress', []));
  expect(list().hasSearchFailed).toBe(false);

  store.dispatch(setSearchTerm({ tab: 'shop', searchTerm: 'coat' }));
  store.dispatch(resetPLP({ keepShopSearchTerm: true, keepSearchSuggestions: true }));
  expect(list()).toMatchObject({ shop: { searchTerm: 'coat' }, searchSuggestion: suggested });
  store.dispatch(resetPLP({ keepSearchSuggestions: true }));
  expect(list()).toMatchObject({ shop: { searchTerm: null }, searchSuggestion: [] });

  app.cutAfter(0);
  suggest('dress');
  await waitUntil(() => !list().searchRequestPending);
  expect(list()).toMatchObject({ searchSuggestion: [], hasSearchFailed: true });
});
