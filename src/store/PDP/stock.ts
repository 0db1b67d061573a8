import { type FlagMap, isFeatureActive, NotifyMeFeatureFlag } from '@/config/featureFlags';
import { SKU_LENGTHS, StockLevelStatus } from '@/constants/products';
import type { Product, ProductSku, SkuInventory } from '@/domain/product';

/** The sizes of a product in one length, or all sizes of a product without lengths. Includes sold-out sizes. */
export const sizesIn = (skus: Product['skus'] = [], length?: string | null): ProductSku[] =>
  Array.isArray(skus) ? skus : (skus[length ?? ''] ?? []);

/** Returns the wanted length if the colour exists in it. Otherwise returns the regular or the first existing length. */
export function chooseLength(skus: Product['skus'] = [], wanted?: string): string | undefined {
  if (Array.isArray(skus)) return undefined;
  return [wanted, SKU_LENGTHS.REGULAR, ...Object.keys(skus)].find((length) => length && Object.hasOwn(skus, length));
}

export const isOutOfStock = (inventory?: SkuInventory): boolean =>
  !!inventory && (inventory.stockStatus === StockLevelStatus.OutOfStock || inventory.stockLevel < 1);

/** Whether the shopper can request an e-mail for when the size is back in stock. */
export const isRestockOptionAvailable = (inventory: SkuInventory | undefined, flags: FlagMap): boolean =>
  !!inventory &&
  inventory.stockStatus === StockLevelStatus.OutOfStock &&
  inventory.stockLevel === 0 &&
  inventory.isRestock &&
  isFeatureActive(flags, NotifyMeFeatureFlag);
