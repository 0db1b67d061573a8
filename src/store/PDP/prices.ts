import type { Product, ProductSku } from '@/domain/product';

/** The prices of a product that decide what a size costs. */
export type SelectionPrices = Partial<
  Pick<Product, 'salePrice' | 'listPrice' | 'promotionPrice' | 'priceMax' | 'sizePrices' | 'c_prices'>
>;

type PricedSize = Partial<Pick<ProductSku, 'skuId' | 'price'>>;

/** The product with the prices of one size, once they are known. Where sizes differ, its own are those of the cheapest. */
export function pricedInSize<Priced extends SelectionPrices>(product: Priced, size: PricedSize | undefined): Priced {
  const { priceMax, sizePrices } = product;
  if (!priceMax || !size?.price || sizePrices === 'awaited') return product;
  const { price: value, skuId = '' } = size;
  const regular = { listPrice: value, salePrice: value, c_prices: { sales: { value, applied: true, visible: true } } };
  return { ...product, promotionPrice: undefined, ...(sizePrices?.[skuId] ?? regular), priceMax: undefined };
}

/** What is paid: the promotion, else the sale, else the regular price. Some products have no list price. */
export function getPaidPrice({ salePrice, listPrice, promotionPrice }: SelectionPrices): number | undefined {
  if (salePrice && listPrice && promotionPrice) return promotionPrice;
  return salePrice && salePrice < (listPrice ?? Infinity) ? salePrice : listPrice;
}

/** What the chosen size costs; null until that is known. */
export const setSelectedPrice = (sku: PricedSize, prices: SelectionPrices = {}) =>
  prices.sizePrices === 'awaited' ? null : (getPaidPrice(pricedInSize(prices, sku)) ?? null);
