import { GiftCardType } from '@/constants/app';
import type { ShopVariant } from '@/domain/product';
import type { WishlistItemRecord } from '@/domain/wishlist';

/** Returns the product variant that is on the wishlist, or the only variant if there is just one. */
export const getListedSize = ({ productId, variants = [] }: WishlistItemRecord): ShopVariant | undefined =>
  variants.length === 1 ? variants[0] : variants.find(({ product_id }) => product_id === productId);

/**
 * Whether the customer must complete a gift card on the gift card page. The shop rejects gift cards without an amount,
 * and electronic ones without an e-mail address.
 */
export function needsGiftCardPage(item: WishlistItemRecord): boolean {
  const card = getListedSize(item);
  return !!item.isGiftCard && (!card || card.variation_values.cardType === GiftCardType.Electronic);
}
