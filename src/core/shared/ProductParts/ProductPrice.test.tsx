import { render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { StyleSheet, Text } from 'react-native';

import type { ProductSku } from '@/domain/product';

import { ProductPrice } from './ProductPrice';

const skus = [{ skuId: '1', price: 49.99, size: { value: 'M' } }] as ProductSku[];
type Props = ComponentProps<typeof ProductPrice>;

const range = { listPrice: 39.99, salePrice: 39.99, priceMax: 59.99, skus };
const reducedRange = {
  listPrice: 59.99,
  salePrice: 39.99,
  priceMax: 69.99,
  skus,
  sizePrices: { 1: { listPrice: 69.99, salePrice: 49.99 } },
};

it.each<[string, Props['product'], Omit<Props, 'product'>, string[]]>([
  // case, product, choice → price lines, with struck-through prices in brackets
  ['regular', { listPrice: 49.99, salePrice: 49.99, skus }, {}, ['$49.99']],
  ['sale', { listPrice: 49.99, salePrice: 29.99, skus }, {}, ['($49.99)', '$29.99']],
  ['promotion', { listPrice: 49.99, salePrice: 29.99, promotionPrice: 19.99, skus }, {}, ['($49.99)', '$19.99']],
  ['promotion without a sale price', { listPrice: 49.99, promotionPrice: 19.99, skus }, {}, ['$49.99']],
  ['range', range, {}, ['$39.99 - $59.99']],
  ['highest price of a range', { ...range, listPrice: 59.99, salePrice: 59.99 }, {}, ['$59.99']],
  ['size of a range', range, { selectedSize: 'M' }, ['$49.99']],
  ['unknown size of a range', range, { selectedSize: 'XL' }, ['$39.99']],
  ['reduced range', reducedRange, {}, ['($59.99)', '$39.99']],
  ['size of a reduced range', reducedRange, { selectedSize: 'M' }, ['($69.99)', '$49.99']],
  [
    'size whose price is still loading',
    { ...reducedRange, sizePrices: 'awaited' },
    { selectedSize: 'M' },
    ['$39.99 - $69.99'],
  ],
  ['size in a length', { ...range, skus: { Long: skus } }, { selectedSize: 'M', selectedLength: 'Long' }, ['$49.99']],
  ['size without its length', { ...range, skus: { Long: skus } }, { selectedSize: 'M' }, ['$39.99']],
  ['without a list price', { salePrice: 29.99, skus }, {}, ['$29.99']],
  ['without any prices', { skus }, {}, ['$0.00']],
])('shows the price of a product: %s', async (_case, product, choice, lines) => {
  await render(<ProductPrice product={product} {...choice} />);
  const shown = screen.UNSAFE_getAllByType(Text).map(({ props }) => {
    const isStruck = StyleSheet.flatten(props.style).textDecorationLine === 'line-through';
    return isStruck ? `(${props.children})` : props.children;
  });
  expect(shown).toEqual(lines);
});
