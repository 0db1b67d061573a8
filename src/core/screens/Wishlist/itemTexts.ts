import { VariationAttributeId } from '@/constants/app';
import { getListedSize } from '@/core/shared/listedSize';
import type { WishlistItemRecord } from '@/domain/wishlist';
import { formatPrice } from '@/utilities/prices';

/** Returns the entry's size. Adds the length for products that come in several lengths, such as trousers. */
export function getSizeText(item: WishlistItemRecord): string | undefined {
  const value = getListedSize(item)?.variation_values.size;
  const sizes = item.variationAttributes?.find(({ id }) => id === VariationAttributeId.SIZE)?.values;
  const name = sizes?.find((size) => size.value === value)?.name ?? value;
  return name && [name.toUpperCase(), item.length].filter(Boolean).join(' | ');
}

export function getPriceLine(item: WishlistItemRecord): { text?: string; isReduced: boolean } {
  const { listPrice = 0, salePrice = 0, promotionPrice = salePrice, priceMax } = item;
  const isPromoted = promotionPrice < salePrice;
  const price = isPromoted ? promotionPrice : salePrice;
  const text = priceMax
    ? `${formatPrice(salePrice)} - ${formatPrice(priceMax)}`
    : // Some products have no list price.
      formatPrice(listPrice && salePrice > listPrice ? listPrice : price);
  return { text, isReduced: salePrice < listPrice || isPromoted };
}
