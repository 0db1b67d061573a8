import { type FlagMap, isFeatureActive, NotifyMeFeatureFlag } from '@/config/featureFlags';
import { StockLevelStatus } from '@/constants/products';
import type { Product, ProductSku, SkuInventory } from '@/domain/product';

/** The sizes of a product in a length; without lengths all of them. */
export const sizesIn = (skus: Product['skus'] = [], length?: string | null): ProductSku[] =>
  Array.isArray(skus) ? skus : (skus[length ?? ''] ?? []);

export const isOutOfStock = (inventory?: SkuInventory): boolean =>
  !!inventory && (inventory.stockStatus === StockLevelStatus.OutOfStock || inventory.stockLevel < 1);

/** Whether a shopper can ask to be told when the size is back. */
export const isRestockOptionAvailable = (inventory: SkuInventory | undefined, flags: FlagMap): boolean =>
  !!inventory &&
  inventory.stockStatus === StockLevelStatus.OutOfStock &&
  inventory.stockLevel === 0 &&
  inventory.isRestock &&
  isFeatureActive(flags, NotifyMeFeatureFlag);
