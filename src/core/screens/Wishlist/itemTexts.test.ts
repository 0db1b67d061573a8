import { getListedSize, needsGiftCardPage } from '@/core/shared/listedSize';

import { getPriceLine } from './itemTexts';

it.each([
  [{ listPrice: 40, salePrice: 40 }, '$40.00', false],
  [{ listPrice: 40, salePrice: 30 }, '$30.00', true],
  [{ listPrice: 40, salePrice: 30, promotionPrice: 24 }, '$24.00', true],
  [{ listPrice: 39.9, salePrice: 29.9, priceMax: 59.9 }, '$29.90 - $59.90', true],
  [{ listPrice: 40, salePrice: 50 }, '$40.00', false],
  // Products without a list price.
  [{ listPrice: 0, salePrice: 50 }, '$50.00', false],
  [{ listPrice: 0, salePrice: 50, promotionPrice: 45 }, '$45.00', true],
])('shows the price of %j as %s', (item, text, isReduced) => {
  expect(getPriceLine(item)).toEqual({ text, isReduced });
});

it('returns the size on the wishlist, or the only size of the product', () => {
  const variant = (product_id: string, size: string) => ({ product_id, price: 1, variation_values: { size } });
  const [small, large] = [variant('1001', 'S'), variant('1002', 'L')];
  expect(getListedSize({ productId: '1002', variants: [small, large] })).toBe(large);
  expect(getListedSize({ productId: '1', variants: [small] })).toBe(small);
  expect(getListedSize({ productId: '1', variants: [small, large] })).toBeUndefined();
});

// Gift cards: not chosen yet, sent by e-mail, sent by post.
it.each([
  ['G', true],
  ['G-EGC-25', true],
  ['G-CGC-25', false],
])('returns whether the gift card %s must be completed on the gift card page: %s', (productId, isAsked) => {
  const variants = ['EGC', 'CGC'].flatMap((cardType) =>
    ['25', '50'].map((size) => ({
      product_id: `G-${cardType}-${size}`,
      price: Number(size),
      variation_values: { size, cardType },
    })),
  );
  expect(needsGiftCardPage({ productId, isGiftCard: true, variants })).toBe(isAsked);
});
