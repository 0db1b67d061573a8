import { useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect } from 'react';

import { baseTranslator } from '@/localisation';
import { shareContent } from '@/platform/share';
import { LogService } from '@/runtime/LogService';
import { useAppDispatch, useAppSelector } from '@/store';
import { getPublicUrl, openModal, openSharePopup } from '@/store/wishlist';

/** Hands the list's address to another app; a list that isn't public yet asks first. */
export function useShareWishlist(): () => void {
  const dispatch = useAppDispatch();
  const isFocused = useIsFocused();
  const { isPublic, isSharePopUPOpen: isAskedFor } = useAppSelector(({ wishlist }) => wishlist);

  const share = useCallback(async () => {
    try {
      const url = await dispatch(getPublicUrl()).unwrap();
      const title = baseTranslator.t('cart.wishlistCarousel.title');
      await shareContent({ title, message: title, url });
    } catch (error) {
      LogService.error('Wishlist', 'The wishlist could not be shared', error);
    }
  }, [dispatch]);

  useEffect(() => {
    if (!isAskedFor || !isFocused) return;
    dispatch(openSharePopup(false));
    void share();
  }, [dispatch, isAskedFor, isFocused, share]);

  return () => void (isPublic ? share() : dispatch(openModal(true)));
}
