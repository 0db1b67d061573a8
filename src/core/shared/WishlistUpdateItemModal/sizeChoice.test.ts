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
  // case, sizes, [pressed size, size on the wishlist] → chosen size
  ['chooses none of several sizes', [sku('S', 3), sku('M', 3)], [], undefined],
  ['chooses the pressed size, not the size on the wishlist', [sku('S', 3), sku('M', 3)], ['S', 'M'], 'S'],
  ['chooses the size on the wishlist', [sku('S', 3), sku('M', 3)], [undefined, 'M'], 'M'],
  [
    'chooses the size on the wishlist if the pressed size is sold out',
    [sku('S', 3), sku('M', 3), sku('L', 0)],
    ['L', 'M'],
    'M',
  ],
  [
    'chooses none if the size on the wishlist is sold out',
    [sku('S', 3), sku('M', 0), sku('L', 3)],
    [undefined, 'M'],
    undefined,
  ],
  ['chooses the only available size', [sku('S', 0), sku('M', 3), sku('L', 1, SOLD_OUT)], [], 'M'],
  ['chooses the only size, even if it is sold out', [sku('S', 0)], [], 'S'],
  ['chooses nothing without sizes', [], ['M'], undefined],
])('selecting a size: %s', (_case, sizes, wanted, chosen) => {
  expect(chooseSize(sizes, wanted)?.size.value).toBe(chosen);
});

it('chooses a length in which the colour exists', () => {
  const skus = { Short: [sku('S', 1)], Long: [sku('S', 1)] };
  expect(chooseLength(skus, 'Long')).toBe('Long');
  expect(chooseLength(skus, 'Regular')).toBe('Short');
  expect(chooseLength({ ...skus, Regular: [] })).toBe('Regular');
  expect(chooseLength([sku('S', 1)], 'Long')).toBeUndefined();
});
