import { StockLevelStatus } from '@/constants/products';
import type { ShopProduct } from '@/domain/product';

import { translateProductToWishlistItem } from './cards';

const stockOf = (id: string, stockLevel: number) => ({
  id,
  stockLevel,
  inventoryAvailabilityStatus: stockLevel ? StockLevelStatus.Available : StockLevelStatus.OutOfStock,
  isRestock: false,
});

/** A scarf in one size. Red is sold out, blue is in stock. */
const redScarf: ShopProduct = {
  id: 'red',
  c_color: 'red',
  variation_values: { color: 'red' },
  variants: ['red', 'blue'].map((color) => ({
    product_id: `${color}-os`,
    variation_values: { color, size: 'O/S' },
  })),
  c_variant_inventories: JSON.stringify([stockOf('red-os', 0), stockOf('blue-os', 3)]),
};

it.each<[string, Partial<ShopProduct>, boolean, string[] | undefined]>([
  // case, changed fields → is in stock, listed sizes
  ['sold out, but in stock in another colour', {}, false, ['red-os']],
  ['in stock, but sold out in another colour', { id: 'blue', c_color: 'blue' }, true, ['blue-os']],
  ['without a colour', { c_color: undefined }, true, ['red-os', 'blue-os']],
  ['without a list of sizes', { variants: undefined }, true, undefined],
])('reads the stock and the sizes of a colour on the wishlist: %s', (_case, changes, inStock, sizes) => {
  const item = translateProductToWishlistItem({ ...redScarf, ...changes });
  expect([item.inStock, item.variants?.map(({ product_id }) => product_id)]).toEqual([inStock, sizes]);
});
