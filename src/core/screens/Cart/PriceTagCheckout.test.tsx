import { render, screen } from '@testing-library/react-native';
import { StyleSheet, Text } from 'react-native';

import { COLORS } from '@/constants/colors';
import type { PriceLine, ProductPrices } from '@/domain/product';
import * as locale from '@/localisation/locale';

import { PriceTagCheckout } from './PriceTagCheckout';

const price = (value: number, applied = true, visible = true): PriceLine => ({ value, applied, visible });

/** Returns the displayed prices: struck-through ones in brackets, highlighted ones after an asterisk. */
const written = () =>
  screen.UNSAFE_queryAllByType(Text).map(({ props }) => {
    const { textDecorationLine, color } = StyleSheet.flatten(props.style);
    return `${color === COLORS.JAZZBERRY_JAM ? '*' : ''}${textDecorationLine ? `(${props.children})` : props.children}`;
  });

it.each<[string, ProductPrices, string[]]>([
  ['a reduced price', { actualPrice: price(30), listPrice: price(49.9, false) }, ['($49.90)', '*$30.00']],
  ['a regular price', { listPrice: price(49.9, false, false), actualPrice: price(49.9) }, ['$49.90']],
  [
    'a price for members',
    { listPrice: price(50, false), memberPrice: price(40), actualPrice: price(45, false) },
    ['*$40.00', '($50.00)', '($45.00)'],
  ],
  ['a promotion price', { listPrice: price(50, false), promoPrice: price(12.5) }, ['*$12.50', '($50.00)']],
  ['the list price alone', { listPrice: price(50) }, ['*$50.00']],
  ['only a price that no longer applies', { actualPrice: price(50, false) }, ['($50.00)']],
  ['no prices', {}, []],
])('shows the prices of an item in the right order: %s', async (_case, prices, shown) => {
  await render(<PriceTagCheckout prices={prices} />);
  expect(written()).toEqual(shown);
});

it('shows the dollar sign after the amount in French', async () => {
  const isFrench = jest.spyOn(locale, 'isFrench').mockReturnValue(true);
  await render(<PriceTagCheckout prices={{ actualPrice: price(30) }} />);
  expect(written()).toEqual(['30.00$']);
  isFrench.mockRestore();
});
