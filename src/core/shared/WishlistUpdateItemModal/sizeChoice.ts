import { SKU_LENGTHS, StockLevelStatus } from '@/constants/products';
import type { Product, ProductSku } from '@/domain/product';
import { isOutOfStock } from '@/store/PDP';

/** The length that counts: the wanted one, if the colour comes in it. */
export function chooseLength(skus: Product['skus'] = [], wanted?: string): string | undefined {
  if (Array.isArray(skus)) return undefined;
  return [wanted, SKU_LENGTHS.REGULAR, ...Object.keys(skus)].find((length) => length && Object.hasOwn(skus, length));
}

export const isSoldOut = ({ inventory }: ProductSku): boolean => !inventory || isOutOfStock(inventory);

/** A size of which only the last piece is left in a closing stock isn't proposed. */
const canBeProposed = ({ inventory }: ProductSku) =>
  !inventory || inventory.stockStatus !== StockLevelStatus.OutOfStock || inventory.stockLevel > 1;

/**
 * The size that counts: the first of the wanted ones that can be had, else the only one there is or that is left.
 * Whatever the customer has pressed comes first among the wanted.
 */
export function chooseSize(sizes: readonly ProductSku[], wanted: readonly (string | undefined)[]) {
  if (sizes.length === 1) return sizes[0];
  const proposed = sizes.filter(canBeProposed);
  const asWanted = wanted.map((size) => sizes.find((sku) => sku.size.value === size && !isSoldOut(sku)));
  return asWanted.find(Boolean) ?? (proposed.length === 1 ? proposed[0] : undefined);
}
