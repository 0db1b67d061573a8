import { configureStore } from '@reduxjs/toolkit';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { StyleSheet, Text } from 'react-native';
import { Provider } from 'react-redux';

import { isUSA } from '@/config/country';
import type { PriceLine, ProductPrices } from '@/domain/product';

import { formatToCustomDate, getPriceLines, mapPriceConfigs } from './priceLines';
import { PriceTagController } from './PriceTagController';
import { ProductPriceDisplay } from './ProductPriceDisplay';

jest.mock('@/config/country', () => ({
  ...jest.requireActual('@/config/country'),
  isUSA: jest.fn(() => false),
}));

const price = (value: number, applied = true): PriceLine => ({ value, applied, visible: true });

/** Returns the texts of the price lines, with struck-through prices in brackets. */
const written = (prices: ProductPrices, isSignedIn: boolean, priceMax?: number) =>
  getPriceLines(prices, { isSignedIn, priceMax }).map(({ text, isStrike }) => (isStrike ? `(${text})` : text));

const list = price(49.9, false);
it.each<[string, ProductPrices, number | undefined, string[], string[]]>([
  // case, prices, top of the range → what a guest sees, what a member sees
  ['regular', { list: price(49.9) }, undefined, ['$49.90'], ['$49.90']],
  ['sale', { list, sales: price(30) }, undefined, ['($49.90)', '$30.00'], ['($49.90)', '$30.00']],
  ['promotion', { list, promo: price(20, false) }, undefined, ['($49.90)', '($20.00)'], ['($49.90)', '$20.00']],
  ['promotion of 0', { promo: price(0, false) }, undefined, ['($0.00)'], []],
  ['range', { list, sales: price(30) }, 60, ['$30.00 - $60.00'], ['$30.00 - $60.00']],
  ['range without a sale', { list: price(49.9) }, 60, ['$49.90 - $60.00'], ['$49.90 - $60.00']],
  ['sale at the highest price', { list, sales: price(30) }, 30, ['($49.90)', '$30.00'], ['($49.90)', '$30.00']],
  ['regular at the highest price', { list: price(49.9) }, 49.9, ['$49.90'], ['$49.90']],
  ['no prices', {}, undefined, [], []],
])('returns the prices of a product for guests and members: %s', (_case, prices, priceMax, guest, member) => {
  expect(written(prices, false, priceMax)).toEqual(guest);
  expect(written(prices, true, priceMax)).toEqual(member);
});

/** Returns the displayed texts in order, with struck-through prices in brackets. */
const texts = () =>
  screen.UNSAFE_getAllByType(Text).map(({ props }) => {
    const { textDecorationLine } = StyleSheet.flatten(props.style);
    return textDecorationLine ? `(${props.children})` : props.children;
  });

it.each<[string, ProductPrices, string[]]>([
  ['regular, sale and promotion price', { list, sales: price(30), promo: price(20) }, ['$20.00', '($49.90)']],
  ['promotion and sale', { sales: price(30), promo: price(20) }, ['$20.00', '($30.00)']],
  ['sale', { list: price(49.9), sales: price(30) }, ['$30.00', '($49.90)']],
  ['regular price only, marked as not applied', { list }, ['$49.90']],
  ['promotion only', { promo: price(20) }, ['$20.00']],
  ['no prices', {}, ['']],
])('shows the prices in the United States, with the price to pay first: %s', async (_case, prices, shown) => {
  await render(<ProductPriceDisplay priceConfigs={getPriceLines(prices, { isSignedIn: true })} />);
  expect(texts()).toEqual(shown);
});

it.each([
  ['not reduced', [{ listPrice: { value: 50 } }, {}, { actualPrice: { value: 50 } }], ['$50.00']],
  ['reduced', [{ listPrice: { value: 50 } }, {}, { actualPrice: { value: 30 } }], ['($50.00)', '$30.00']],
  [
    'reduced, without an empty entry between the prices',
    [{ listPrice: { value: 50 } }, { actualPrice: { value: 30 } }],
    ['($50.00)', '$30.00'],
  ],
  ['without a regular price', [{ basePrice: { value: 40 } }, { actualPrice: { value: 30 } }], ['$30.00']],
  ['the regular price alone', [{ listPrice: { value: 50 } }], ['$50.00']],
  ['no price', [], ['']],
])('shows the price to pay for an item in the bag: %s', async (_case, prices, shown) => {
  await render(<ProductPriceDisplay priceConfigs={mapPriceConfigs(prices)} isCartItem />);
  expect(texts()).toEqual(shown);
});

const forMembers = { prices: { list, promo: price(20, false) } };
const inSizes = { prices: { list, sales: price(30) }, priceMax: 60 };
it.each<[string, boolean, boolean, { prices: ProductPrices; priceMax?: number }, string[]]>([
  ['a promotion for members to a guest in Canada', false, false, forMembers, ['($49.90)', '($20.00)']],
  ['a promotion for members to a member in Canada', false, true, forMembers, ['($49.90)', '$20.00']],
  ['a promotion for members to a guest in the United States', true, false, forMembers, ['$20.00', '($49.90)']],
  ['a promotion for members to a member in the United States', true, true, forMembers, ['$20.00', '($49.90)']],
  ['a price range in Canada', false, false, inSizes, ['$30.00 - $60.00']],
  ['only the lowest price of a range in the United States', true, false, inSizes, ['$30.00']],
])('a tile shows %s', async (_case, isInUSA, isMember, product, shown) => {
  jest.mocked(isUSA).mockReturnValue(isInUSA);
  const state = { auth: { loginStatus: isMember ? 'LOGGED' : 'NONE' } };
  await render(
    <Provider store={configureStore({ reducer: () => state })}>
      <PriceTagController isPDP {...product} />
    </Provider>,
  );
  expect(texts()).toEqual(shown);
});

it('shows the date of the regular price while the customer presses that price', async () => {
  const lines = getPriceLines({ list, sales: price(30) }, { isSignedIn: false });
  await render(<ProductPriceDisplay priceConfigs={lines} listPriceDate="+2024-03-05T05:00:00.000Z" />);
  const reference = screen.getByText('$49.90');
  await fireEvent(reference, 'pressIn');
  expect(screen.getByText(/05 Mar 2024$/)).toBeTruthy();
  await fireEvent(reference, 'pressOut');
  expect(screen.queryByText(/2024/)).toBeNull();
  expect([undefined, '', 'soon'].map(formatToCustomDate)).toEqual([undefined, undefined, undefined]);
});
