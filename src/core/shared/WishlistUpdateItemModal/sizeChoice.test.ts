import type { ProductSku } from '@/domain/product';

import { chooseLength, chooseSize } from './sizeChoice';

const [AVAILABLE, SOLD_OUT] = [0, 2] as const;
const sku = (size: string, stockLevel: number, stockStatus: 0 | 2 = stockLevel ? AVAILABLE : SOLD_OUT): ProductSku => ({
  skuId: `sku-${size}`,
  price: 10,
  size: { value: size },
  inventory: { stockLevel, stockStatus, isRestock: false },
});

it.each([
  // what there is, what is wanted (pressed first, then listed) → chosen
  ['asks when there are several', [sku('S', 3), sku('M', 3)], [], undefined],
  ['takes the pressed size, not the listed one', [sku('S', 3), sku('M', 3)], ['S', 'M'], 'S'],
  ['takes the listed size', [sku('S', 3), sku('M', 3)], [undefined, 'M'], 'M'],
  ['falls back when another colour lacks the pressed size', [sku('S', 3), sku('M', 3), sku('L', 0)], ['L', 'M'], 'M'],
  ['asks when the listed size is sold out', [sku('S', 3), sku('M', 0), sku('L', 3)], [undefined, 'M'], undefined],
  ['takes the only one left', [sku('S', 0), sku('M', 3), sku('L', 1, SOLD_OUT)], [], 'M'],
  ['takes the only one there is', [sku('S', 0)], [], 'S'],
  ['has nothing to choose', [], ['M'], undefined],
])('%s', (_case, sizes, wanted, chosen) => {
  expect(chooseSize(sizes, wanted)?.size.value).toBe(chosen);
});

it('shows a length in which the colour exists', () => {
  const skus = { Short: [sku('S', 1)], Long: [sku('S', 1)] };
  expect(chooseLength(skus, 'Long')).toBe('Long');
  expect(chooseLength(skus, 'Regular')).toBe('Short');
  expect(chooseLength({ ...skus, Regular: [] })).toBe('Regular');
  expect(chooseLength([sku('S', 1)], 'Long')).toBeUndefined();
});
