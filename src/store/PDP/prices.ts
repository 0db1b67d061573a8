import type { Product, ProductSku } from '@/domain/product';

/** The prices of a product that decide what a size costs. */
export type SelectionPrices = Partial<
  Pick<Product, 'salePrice' | 'listPrice' | 'promotionPrice' | 'priceMax' | 'c_prices'>
>;

/** The product with the prices of one size. Where sizes differ, its own are those of the cheapest. */
export function pricedInSize<Priced extends SelectionPrices>(
  product: Priced,
  size: Pick<ProductSku, 'price' | 'prices'> | undefined,
): Priced {
  if (!product.priceMax || !size?.price) return product;
  const { price: value } = size;
  const regular = { listPrice: value, salePrice: value, c_prices: { sales: { value, applied: true, visible: true } } };
  return { ...product, promotionPrice: undefined, ...(size.prices ?? regular), priceMax: undefined };
}

/** What is paid: the promotion, else the sale, else the regular price. Some products have no list price. */
export function getPaidPrice({ salePrice, listPrice, promotionPrice }: SelectionPrices): number | undefined {
  if (salePrice && listPrice && promotionPrice) return promotionPrice;
  return salePrice && salePrice < (listPrice ?? Infinity) ? salePrice : listPrice;
}

/** What the chosen size costs. */
export const setSelectedPrice = (sku: Pick<ProductSku, 'price' | 'prices'>, prices: SelectionPrices = {}) =>
  getPaidPrice(pricedInSize(prices, sku)) ?? null;
