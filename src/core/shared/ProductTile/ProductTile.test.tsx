import { configureStore } from '@reduxjs/toolkit';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { store } from '@/store';
import type { ProductListItem } from '@/store/PLP';
import { heartRequest } from '@/store/wishlist';

import { ProductTile } from './ProductTile';

const mockFetchProduct = jest.fn();
const mockAdd = jest.fn();
const mockRemove = jest.fn();
const mockHold = jest.fn();
jest.mock('@/store/PDP', () => ({
  ...jest.requireActual('@/store/PDP'),
  fetchProduct: (options: object) => () => mockFetchProduct(options),
}));
jest.mock('@/store/wishlist', () => ({
  ...jest.requireActual('@/store/wishlist'),
  setItemToAddWhenLoggedIn: (held: object) => () => mockHold(held),
  addWishlistItem: (entry: object) => () => mockAdd(entry),
  removeWishlistItem: (entry: object) => () => mockRemove(entry),
}));

interface Case {
  more?: Partial<ProductListItem>;
  isMember?: boolean;
  isFilled?: boolean;
  /** The shop hasn't responded to the last change yet. */
  isBusy?: boolean;
  isCounting?: boolean;
}

const navigation = { push: jest.fn(), goBack: jest.fn(), navigate: jest.fn(), isFocused: jest.fn() };

const show = ({ more, isMember = false, isFilled, isBusy, isCounting = false }: Case = {}) => {
  const state = store.getState();
  const preloaded = {
    ...state,
    featureFlags: isCounting ? { FF_HEART_COUNT: true } : {},
    auth: { ...state.auth, loginStatus: isMember ? 'LOGGED' : 'NONE' },
    wishlist: {
      ...state.wishlist,
      itemsInWishlistWithIds: isFilled ? [{ id: '2', productId: '7a', displayId: '7' }] : [],
      requests: isBusy ? { [heartRequest('7')]: 'request' } : {},
    },
  };
  const product: ProductListItem = {
    productId: '7',
    masterProductId: '70',
    name: 'Wrap dress',
    image: '',
    salePrice: 30,
    heartCount: 0,
    heartCountDisplay: '',
    ...more,
  };
  return render(
    <Provider store={configureStore({ reducer: () => preloaded })}>
      <ProductTile {...{ product, navigation }} index={3} tab="shop" category={{ name: 'Dresses', id: 'dresses' }} />
    </Provider>,
  );
};

const picture = () => screen.getByLabelText('Wrap dress-Product');
const heartButton = () => screen.queryByTestId('add_to_wish_list_button');
const pass = (time: number) => act(async () => jest.advanceTimersByTime(time));

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  navigation.isFocused.mockReturnValue(true);
});
afterEach(() => jest.useRealTimers());

it("screen readers read the ribbon with the product's picture instead of before it", () => {
  show({ more: { isBestseller: true, promotionText: 'Members save 20%' } });
  expect(picture()).toHaveAccessibilityValue({ text: 'Bestseller, Members save 20%' });
  expect(screen.queryByText('Bestseller')).toBeNull();
});

it('opens the product when no second tap follows, and only while the screen is in front', async () => {
  await show();
  await fireEvent.press(picture());
  await pass(240);
  expect(mockFetchProduct).not.toHaveBeenCalled();
  await pass(20);
  expect(mockFetchProduct).toHaveBeenCalledWith(expect.objectContaining({ productId: '7', storeInPocket: true }));

  navigation.isFocused.mockReturnValue(false);
  await fireEvent.press(picture());
  await pass(1000);
  expect(mockFetchProduct).toHaveBeenCalledTimes(1);
});

it('a double tap by a guest opens the sign-in for the wishlist', async () => {
  await show();
  await fireEvent.press(picture());
  await pass(100);
  await fireEvent.press(picture());
  await pass(1000);
  expect(mockFetchProduct).not.toHaveBeenCalled();
  expect(mockHold).toHaveBeenCalledWith(expect.objectContaining({ id: '7', addFrom: 'PLP' }));
  expect(navigation.navigate).toHaveBeenCalledWith(
    'LoginStack',
    expect.objectContaining({ params: expect.objectContaining({ addingToWishlist: true }) }),
  );
});

it.each<[string, Case, number, number]>([
  ['adds a product', {}, 1, 0],
  ['removes a product', { isFilled: true }, 0, 1],
  ['does nothing while a change is pending', { isFilled: true, isBusy: true }, 0, 0],
])('a press on the heart %s', async (_, setting, added, removed) => {
  await show({ ...setting, isMember: true });
  await fireEvent.press(heartButton()!);
  await pass(1000);
  expect([mockAdd, mockRemove].map(({ mock }) => mock.calls.length)).toEqual([added, removed]);
  if (added) expect(mockAdd).toHaveBeenCalledWith(expect.objectContaining({ id: '7', addFrom: 'PLP' }));
  if (removed) expect(mockRemove).toHaveBeenCalledWith(expect.objectContaining({ id: '7' }));
  expect(mockFetchProduct).not.toHaveBeenCalled();
});

it.each([
  // Without likes, the heart is hidden, too.
  [0, '', null],
  [999, '1K', '999'],
  [1200, '1.2K', '1.2K'],
  [1200, '', '1200'],
])(
  'shows the number of likes beside the heart (likes: %s, short form from the shop: "%s", shown: %s)',
  async (heartCount, heartCountDisplay, shown) => {
    await show({ more: { heartCount, heartCountDisplay }, isCounting: true });
    expect(heartButton()).toEqual(shown && expect.anything());
    if (shown) expect(screen.getByText(shown, { includeHiddenElements: true })).toBeTruthy();
  },
);

it.each([
  [1, null],
  [2, '+ 1 MORE COLOR'],
  [3, '+ 2 MORE COLORS'],
])('shows the number of further colours (colours: %s, caption: %s)', async (count, caption) => {
  const color = { productId: '7', color: '001', colorName: 'Black', isRestock: false, isOrderable: true };
  await show({ more: { colors: Array.from({ length: count }, () => color) } });
  expect(screen.queryByText(/MORE COLOR/)?.props.children ?? null).toBe(caption);
});
