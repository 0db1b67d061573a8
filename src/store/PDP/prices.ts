import type { ProductSku } from '@/domain/product';

/** The prices of a product that decide what a size costs. */
export interface SelectionPrices {
  salePrice?: number;
  listPrice?: number;
  promotionPrice?: number;
  priceMax?: number;
}

/** What the chosen size costs: the promotion, else the sale, else its own or the regular price. */
export function setSelectedPrice(sku: Pick<ProductSku, 'price'>, prices: SelectionPrices = {}): number | null {
  const { salePrice, listPrice, promotionPrice, priceMax } = prices;
  if (salePrice && listPrice && promotionPrice) return promotionPrice;
  if (salePrice && salePrice < (listPrice ?? 0)) return salePrice;
  return (priceMax && sku.price ? sku.price : listPrice) ?? null;
}
