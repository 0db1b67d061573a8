import * as links from '@/platform/links';
import { LogService } from '@/runtime/LogService';
import { ProductService } from '@/services/product/ProductService';
import { store } from '@/store';

import { type HomeNavigation, onPanelPress } from './onPanelPress';

jest.mock('@/platform/links');

const navigate = jest.fn();
const push = jest.fn();
const isFocused = jest.fn(() => true);
const navigation = { navigate, push, isFocused, goBack: jest.fn() } as unknown as HomeNavigation;
const press = (type: string | undefined, target: string, name?: string) =>
  onPanelPress(type, target, name, navigation, store.dispatch, 'HomePanel');

const warn = jest.spyOn(LogService, 'warn').mockImplementation(() => undefined);
beforeEach(() => jest.clearAllMocks());

it('stores the category before opening its list', () => {
  navigate.mockImplementationOnce(() => {
    const { topCategories, subCategories } = store.getState();
    expect(topCategories).toMatchObject({ topCategoryId: 'dresses', topCategoryName: 'Dresses' });
    expect(subCategories.home).toMatchObject({ categoryId: 'dresses', categoryName: 'Dresses' });
  });
  press('CATEGORY', 'dresses', 'Dresses');
  expect(navigate).toHaveBeenCalledWith('CategoryScreen', { tab: 'home' });
});

it('opens and loads a product only once for two quick taps', () => {
  const load = jest.spyOn(ProductService, 'fetchProductById').mockReturnValue(new Promise(() => undefined));
  push.mockImplementationOnce(() => isFocused.mockReturnValueOnce(false));
  press('PRODUCT', '1042');
  press('PRODUCT', '1042');
  expect(push.mock.calls).toEqual([['ProductPage', { id: '1042', tab: 'home' }]]);
  expect(load.mock.calls[0]?.[0]).toBe('1042');
});

it.each([
  ['Giftcard', ['Giftcard']],
  ['StoreFinderScreen', ['StoreLocatorStack', { screen: 'StoreFinderScreen' }]],
  ['LoyaltyScreen', ['LoyaltyStack', { screen: 'AccountScreen' }]],
])('opens the screen %s', (target, way) => {
  press('INTERNAL_VIEW', target);
  expect(navigate.mock.calls).toEqual([way]);
});

it.each([
  ['INTERNAL_VIEW', 'giftcard'],
  ['INTERNAL_VIEW', 'constructor'],
  ['', 'dresses'],
  [undefined, 'dresses'],
])('logs a warning for an unsupported link (type: %s, target: %s)', (type, target) => {
  press(type, target);
  expect(navigate).not.toHaveBeenCalled();
  expect(warn).toHaveBeenCalledWith('CMS Sent unsupported HomePanel action target', target);
});

it('opens an external address, or logs that no app can open it', async () => {
  const open = jest.mocked(links.openUrl).mockResolvedValueOnce().mockRejectedValueOnce(new Error('No app opens it'));
  for (const address of ['https://a.example', 'odd://b']) press('EXTERNAL_VIEW', address);
  await new Promise(process.nextTick);
  expect(open.mock.calls).toEqual([['https://a.example'], ['odd://b']]);
  expect(warn.mock.calls).toEqual([['HomePanel.actionEventHandler()', "can't open URI: odd://b"]]);
});
