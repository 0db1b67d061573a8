import type { ProductPrices } from '@/domain/product';
import { LogService } from '@/runtime/LogService';
import type { CmsProductItem } from '@/services/content/translators';
import { readPrices } from '@/services/product/product';

/** The prices of a tile: they come as a text inside the content. Nothing when they can't be read. */
export function parsePrices({ product }: CmsProductItem): ProductPrices | undefined {
  try {
    const all = readPrices(product.additionalProperties?.[0]?.value?.value);
    if (!all) throw new Error('The product has no prices.');
    // Tiles don't show loyalty points.
    const { loyalty: _loyalty, ...prices } = all;
    // A promotion takes the place of the sale price.
    if (prices.promo && prices.sales) delete prices.sales;
    return prices;
  } catch (error) {
    LogService.error('Error getting valid price:', error instanceof Error ? error.message : String(error), error);
    return undefined;
  }
}
