import { SKU_LENGTHS, StockLevelStatus } from '@/constants/products';
import type { Product, ProductSku } from '@/domain/product';
import { isOutOfStock } from '@/store/PDP';

/** Returns the wanted length if the colour exists in it. Otherwise returns the regular or the first existing length. */
export function chooseLength(skus: Product['skus'] = [], wanted?: string): string | undefined {
  if (Array.isArray(skus)) return undefined;
  return [wanted, SKU_LENGTHS.REGULAR, ...Object.keys(skus)].find((length) => length && Object.hasOwn(skus, length));
}

export const isSoldOut = ({ inventory }: ProductSku): boolean => !inventory || isOutOfStock(inventory);

/**
 * Whether a size counts as available in rule 3 of `chooseSize`. A size that is marked as out of stock counts only if
 * more than one piece is left.
 */
const canBeProposed = ({ inventory }: ProductSku) =>
  !inventory || inventory.stockStatus !== StockLevelStatus.OutOfStock || inventory.stockLevel > 1;

/**
 * Returns the size to select, which is the first of these that exists:
 * 1. the product's only size, even if it is sold out
 * 2. the first available size in `wanted`
 * 3. the only available size
 */
export function chooseSize(sizes: readonly ProductSku[], wanted: readonly (string | undefined)[]) {
  if (sizes.length === 1) return sizes[0];
  const proposed = sizes.filter(canBeProposed);
  const asWanted = wanted.map((size) => sizes.find((sku) => sku.size.value === size && !isSoldOut(sku)));
  return asWanted.find(Boolean) ?? (proposed.length === 1 ? proposed[0] : undefined);
}
