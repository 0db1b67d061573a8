import { type FlagMap, isFeatureActive, NotifyMeFeatureFlag } from '@/config/featureFlags';
import { StockLevelStatus } from '@/constants/products';
import type { SkuInventory } from '@/domain/product';

export const isOutOfStock = (inventory?: SkuInventory): boolean =>
  !!inventory && (inventory.stockStatus === StockLevelStatus.OutOfStock || inventory.stockLevel < 1);

/** Whether a shopper can ask to be told when the size is back. */
export const isRestockOptionAvailable = (inventory: SkuInventory | undefined, flags: FlagMap): boolean =>
  !!inventory &&
  inventory.stockStatus === StockLevelStatus.OutOfStock &&
  inventory.stockLevel === 0 &&
  inventory.isRestock &&
  isFeatureActive(flags, NotifyMeFeatureFlag);
