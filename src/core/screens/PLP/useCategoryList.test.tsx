import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createStackNavigator, type StackScreenProps } from '@react-navigation/stack';
import { act, render, waitFor } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import * as analytics from '@/platform/analyticsService';
import type { RouteParams } from '@/routing/routeParams';
import { setUpSandboxApp } from '@/services/testing/sandboxApp';
import { store } from '@/store';
import { setAppLaunchTokenLoaded, verifiedUserFromStorage } from '@/store/authentication/AuthenticationSlice';
import { networkConnectionChanged } from '@/store/network';
import {
  fetchSearchSuggestions,
  getProductList,
  resetPLP,
  resetProductList,
  setAppliedFilters,
  setSearchTerm,
} from '@/store/PLP';
import { awaitCategory, fetchSubCategories, resetTabSubcategories, updateCategoryId } from '@/store/shop/subCategories';

import { useCategoryList, useListViews } from './useCategoryList';

const app = setUpSandboxApp();

const Stack = createStackNavigator<RouteParams>();
const container = createNavigationContainerRef<RouteParams>();

function List({ navigation }: StackScreenProps<RouteParams, 'CategoryScreen'>) {
  const { useAppSelector } = jest.requireActual<typeof import('@/store')>('@/store');
  const categoryId = useAppSelector(({ subCategories }) => subCategories.home.categoryId) || undefined;
  const searchTerm = useAppSelector(({ PLP }) => PLP.home.searchTerm);
  const { productList: products, page, allItemsFetched } = useAppSelector(({ PLP }) => PLP);
  useCategoryList({ navigation, tab: 'home', categoryId, searchTerm });
  useListViews({ categoryId, searchTerm, categoryName: '', products, page, allItemsFetched });
  return null;
}

const list = () => store.getState().PLP;
const names = () => list().productList.map(({ name }) => name);
const pages = () => app.sentTo('product_search').length;
const change = (...actions: Parameters<typeof store.dispatch>[0][]) =>
  act(async () => actions.forEach((action) => store.dispatch(action)));
const go = (...to: ['WishlistScreen'] | ['CategoryScreen', RouteParams['CategoryScreen']]) =>
  act(async () => container.navigate(...to));
const back = () => act(async () => container.goBack());
const whenLoaded = () => waitFor(() => expect(list()).toMatchObject({ status: 'SUCCESS', total: expect.any(Number) }));

beforeEach(async () => {
  await app.reset();
  await app.enterShop();
  store.dispatch(resetPLP());
  store.dispatch(resetTabSubcategories({ tab: 'home' }));
  await render(
    <Provider store={store}>
      <NavigationContainer ref={container}>
        <Stack.Navigator>
          <Stack.Screen name="HomeScreen">{() => null}</Stack.Screen>
          <Stack.Screen name="CategoryScreen" component={List} />
          <Stack.Screen name="WishlistScreen">{() => null}</Stack.Screen>
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  );
});

const openSearch = async () => {
  await change(setSearchTerm({ tab: 'home', searchTerm: 'jeans' }));
  await go('CategoryScreen', { tab: 'home' });
  await whenLoaded();
};

it('keeps the list while another screen is open, and reloads it if another tab has loaded a list', async () => {
  await openSearch();
  const jeans = names();
  expect(jeans.length).toBeGreaterThan(0);
  await go('WishlistScreen');
  await back();
  expect([names(), pages()]).toEqual([jeans, 1]);

  await go('WishlistScreen');
  await change(resetProductList());
  await act(async () => void (await store.dispatch(getProductList({ tab: 'shop', searchTerm: 'dress' }))));
  expect(names()).not.toEqual(jeans);
  await back();
  await whenLoaded();
  expect(names()).toEqual(jeans);
});

it('loads a failed page again once there is a connection', async () => {
  await change(setAppLaunchTokenLoaded(true), setSearchTerm({ tab: 'home', searchTerm: 'dress' }));
  await go('CategoryScreen', { tab: 'home' });
  await whenLoaded();
  app.cutAfter(0);
  await act(async () => void (await store.dispatch(getProductList({ tab: 'home', searchTerm: 'dress', page: 1 }))));
  expect(names()).toHaveLength(10);
  await change(networkConnectionChanged(false));
  app.cutAfter(Infinity);
  await change(networkConnectionChanged(true));
  await waitFor(() => expect(names()).toHaveLength(20));
});

it('ignores the response to a request of another tab', async () => {
  await openSearch();
  const jeans = names();
  await go('WishlistScreen');
  await change(resetProductList());
  void store.dispatch(getProductList({ tab: 'shop', searchTerm: 'dress' }));
  await back();
  await whenLoaded();
  await waitFor(() => expect(pages()).toBe(3));
  expect(names()).toEqual(jeans);
});

it('reloads search results after a sign-in, and keeps filters, sort order and search suggestions', async () => {
  await openSearch();
  const filtersApplied = { c_refinementColor: ['Blue'], sortBy: 'price-low-to-high' };
  await change(setAppliedFilters(filtersApplied));
  await whenLoaded();
  const jeans = names();
  await go('WishlistScreen');
  await act(async () => void (await store.dispatch(fetchSearchSuggestions('dress', []))));
  const suggested = list().searchSuggestion;
  expect(suggested.length).toBeGreaterThan(0);
  await change(verifiedUserFromStorage());
  app.requests.length = 0;
  await back();
  await whenLoaded();
  expect([names(), pages()]).toEqual([jeans, 1]);
  const { home, searchSuggestion } = list();
  expect([home.searchTerm, searchSuggestion, list().filtersApplied]).toEqual(['jeans', suggested, filtersApplied]);
});

it('closes the screen when its category and search term were reset', async () => {
  await openSearch();
  await go('WishlistScreen');
  await change(resetPLP());
  await back();
  expect(container.getCurrentRoute()?.name).toBe('HomeScreen');
});

it('waits for the category of a link, and loads its list only once', async () => {
  await openSearch();
  await go('WishlistScreen');
  await change(resetPLP(), awaitCategory({ tab: 'home' }));
  await back();
  expect(container.getCurrentRoute()?.name).toBe('CategoryScreen');
  const linked = { tab: 'home', categoryId: 'kst_dresses', isForDeeplinking: true } as const;
  await act(async () => void (await store.dispatch(fetchSubCategories(linked))));
  await whenLoaded();
  expect([list().source?.categoryId, pages()]).toEqual(['kst_dresses', 2]);
});

it("doesn't apply the filters of another list, even if that list is empty", async () => {
  await openSearch();
  await go('WishlistScreen');
  const filtersApplied = { c_refinementColor: ['No such colour'] };
  await change(setAppliedFilters(filtersApplied));
  const other = { tab: 'shop', searchTerm: 'dress', filtersApplied } as const;
  await act(async () => void (await store.dispatch(getProductList(other))));
  expect(names()).toEqual([]);
  await back();
  await whenLoaded();
  expect(list()).toMatchObject({ filtersApplied: {}, source: { tab: 'home', searchTerm: 'jeans' } });
  expect(names().length).toBeGreaterThan(0);
});

it('reports the list of each category once, and again for each further page', async () => {
  const sent = jest.spyOn(analytics, 'logEvent');
  const open = async (categoryId: string) => {
    await change(updateCategoryId({ tab: 'home', categoryId, categoryName: '' }), resetPLP());
    await whenLoaded();
  };
  // A link opens the screen while the store still holds another tab's list.
  await act(async () => void (await store.dispatch(getProductList({ tab: 'shop', searchTerm: 'dress' }))));
  await go('CategoryScreen', { tab: 'home', cameFrom: 'link' });
  await open('kst_dresses');
  await go('WishlistScreen');
  await back();
  await open('kst_tops');
  await act(async () => void (await store.dispatch(getProductList({ tab: 'home', categoryId: 'kst_tops', page: 1 }))));
  expect(sent.mock.calls.map(([name, params]) => [name, (params as { item_list_id?: string }).item_list_id])).toEqual([
    ['view_item_list', 'kst_dresses'],
    ['view_item_list', 'kst_tops'],
    ['view_item_list', 'kst_tops'],
  ]);
});
