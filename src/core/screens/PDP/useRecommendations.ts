import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { useStore } from 'react-redux';

import { DEVICE_UNIQUE_ID } from '@/constants/device';
import { type RootState, useAppDispatch } from '@/store';
import { fetchSelectedForYouItems, fetchShopTheLookProducts } from '@/store/recommendations';

/** Loads the recommended products whenever the page gains focus or shows another product. */
export function useRecommendations(productId: string | undefined): void {
  const dispatch = useAppDispatch();
  const store = useStore<RootState>();
  useFocusEffect(
    useCallback(() => {
      const { recommendations, userProfile } = store.getState();
      const UID = userProfile.UID || DEVICE_UNIQUE_ID;
      void dispatch(fetchSelectedForYouItems({ session_skus: recommendations.skusOpenedDuringSession, UID }));
      if (productId) void dispatch(fetchShopTheLookProducts({ productId }));
    }, [dispatch, productId, store]),
  );
}
