import type { WishlistItemRecord } from '@/domain/wishlist';
import { mergedTranslator } from '@/localisation';
import { say } from '@/platform/screenReader';
import { useAppDispatch } from '@/store';
import { moveWishlistItemToCart } from '@/store/wishlist';

/** Puts a listed product into the bag. Its row only goes: a screen reader says where to. */
export function useMoveToBag() {
  const dispatch = useAppDispatch();
  return async (item: WishlistItemRecord): Promise<void> => {
    const answer = await dispatch(moveWishlistItemToCart({ item }));
    if (moveWishlistItemToCart.fulfilled.match(answer)) say(mergedTranslator.t('PDP.addToBagTopNotificationAdded'));
  };
}
