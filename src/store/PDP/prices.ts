import type { Product, ProductSku } from '@/domain/product';

/** The product's fields from which the price of a size is calculated. */
export type SelectionPrices = Partial<
  Pick<Product, 'salePrice' | 'listPrice' | 'promotionPrice' | 'priceMax' | 'sizePrices' | 'c_prices'>
>;

type PricedSize = Partial<Pick<ProductSku, 'skuId' | 'price'>>;

/**
 * Returns the product with the prices of one size. If prices differ by size, the product's own prices are those of the
 * cheapest size. Returns the product unchanged while the size prices are loading.
 */
export function pricedInSize<Priced extends SelectionPrices>(product: Priced, size: PricedSize | undefined): Priced {
  const { priceMax, sizePrices } = product;
  if (!priceMax || !size?.price || sizePrices === 'awaited') return product;
  const { price: value, skuId = '' } = size;
  const regular = { listPrice: value, salePrice: value, c_prices: { sales: { value, applied: true, visible: true } } };
  return { ...product, promotionPrice: undefined, ...(sizePrices?.[skuId] ?? regular), priceMax: undefined };
}

/**
 * The price to pay: promotion price, else sale price, else list price. A promotion price only counts if the product has
 * the other two prices, too.
 */
export function getPaidPrice({ salePrice, listPrice, promotionPrice }: SelectionPrices): number | undefined {
  if (salePrice && listPrice && promotionPrice) return promotionPrice;
  return salePrice && salePrice < (listPrice ?? Infinity) ? salePrice : listPrice;
}

/** The price of the chosen size, or null until it has loaded. */
export const setSelectedPrice = (sku: PricedSize, prices: SelectionPrices = {}) =>
  prices.sizePrices === 'awaited' ? null : (getPaidPrice(pricedInSize(prices, sku)) ?? null);
