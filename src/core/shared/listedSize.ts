import { GiftCardType } from '@/constants/app';
import type { ShopVariant } from '@/domain/product';
import type { WishlistItemRecord } from '@/domain/wishlist';

/** The one size that a wishlist item stands for: the size that is listed, or the only one there is. */
export const getListedSize = ({ productId, variants = [] }: WishlistItemRecord): ShopVariant | undefined =>
  variants.length === 1 ? variants[0] : variants.find(({ product_id }) => product_id === productId);

/** The shop refuses a gift card without an amount, and one by e-mail without an address. The gift card's page asks for both. */
export function needsGiftCardPage(item: WishlistItemRecord): boolean {
  const card = getListedSize(item);
  return !!item.isGiftCard && (!card || card.variation_values.cardType === GiftCardType.Electronic);
}
