import { type FlagMap, isFeatureActive, NotifyMeFeatureFlag } from '@/config/featureFlags';
import { StockLevelStatus } from '@/constants/products';
import type { Product, ProductSku, SkuInventory } from '@/domain/product';

/** The sizes of a product in one length, or all sizes of a product without lengths. Includes sold-out sizes. */
export const sizesIn = (skus: Product['skus'] = [], length?: string | null): ProductSku[] =>
  Array.isArray(skus) ? skus : (skus[length ?? ''] ?? []);

export const isOutOfStock = (inventory?: SkuInventory): boolean =>
  !!inventory && (inventory.stockStatus === StockLevelStatus.OutOfStock || inventory.stockLevel < 1);

/** Whether the shopper can request an e-mail for when the size is back in stock. */
export const isRestockOptionAvailable = (inventory: SkuInventory | undefined, flags: FlagMap): boolean =>
  !!inventory &&
  inventory.stockStatus === StockLevelStatus.OutOfStock &&
  inventory.stockLevel === 0 &&
  inventory.isRestock &&
  isFeatureActive(flags, NotifyMeFeatureFlag);
