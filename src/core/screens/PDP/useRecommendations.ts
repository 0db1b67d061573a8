import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { useStore } from 'react-redux';

import { DEVICE_UNIQUE_ID } from '@/constants/device';
import { type RootState, useAppDispatch, useAppSelector } from '@/store';
import { selectReloadKey } from '@/store/network';
import { fetchSelectedForYouItems, fetchShopTheLookProducts } from '@/store/recommendations';

/**
 * Loads the recommended products whenever the page gains focus or shows another product, and for each new session or
 * connection.
 */
export function useRecommendations(productId: string | undefined): void {
  const dispatch = useAppDispatch();
  const store = useStore<RootState>();
  const reloadKey = useAppSelector(selectReloadKey);
  useFocusEffect(
    useCallback(() => {
      if (!reloadKey) return;
      const { recommendations, userProfile } = store.getState();
      const UID = userProfile.UID || DEVICE_UNIQUE_ID;
      void dispatch(fetchSelectedForYouItems({ session_skus: recommendations.skusOpenedDuringSession, UID }));
      if (productId) void dispatch(fetchShopTheLookProducts({ productId }));
    }, [dispatch, productId, reloadKey, store]),
  );
}
