import type { ProductPrices } from '@/domain/product';
import { LogService } from '@/runtime/LogService';
import type { CmsProductItem } from '@/services/content/translators';
import { readPrices } from '@/services/product/product';

/** Parses the prices of a tile, which the content contains as JSON text. Returns undefined if they can't be read. */
export function parsePrices({ product }: CmsProductItem): ProductPrices | undefined {
  try {
    const all = readPrices(product.additionalProperties?.[0]?.value?.value);
    if (!all) throw new Error('The product has no prices.');
    // Tiles don't show the price for members.
    const { loyalty: _loyalty, ...prices } = all;
    // A promotion price replaces the sale price.
    if (prices.promo && prices.sales) delete prices.sales;
    return prices;
  } catch (error) {
    LogService.error('Error getting valid price:', error instanceof Error ? error.message : String(error), error);
    return undefined;
  }
}
