import type { WishlistItemRecord } from '@/domain/wishlist';
import { mergedTranslator } from '@/localisation';
import { say } from '@/platform/screenReader';
import { useAppDispatch } from '@/store';
import { moveWishlistItemToCart } from '@/store/wishlist';

/** Moves a wishlist item to the bag. A screen reader announces the result, since the row just disappears. */
export function useMoveToBag() {
  const dispatch = useAppDispatch();
  return async (item: WishlistItemRecord): Promise<void> => {
    const answer = await dispatch(moveWishlistItemToCart({ item }));
    if (moveWishlistItemToCart.fulfilled.match(answer)) say(mergedTranslator.t('PDP.addToBagTopNotificationAdded'));
  };
}
