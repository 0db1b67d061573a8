import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { useStore } from 'react-redux';

import { productDetailsViewEvent, useProductView } from '@/analytics/productEvents';
import { DEVICE_UNIQUE_ID } from '@/constants/device';
import { TAB } from '@/constants/navigation';
import type { Product } from '@/domain/product';
import type { RouteParams } from '@/routing/routeParams';
import { type RootState, useAppDispatch } from '@/store';
import { LoginStatus } from '@/store/authentication/AuthenticationSlice';
import { marketingCloudViewItemEvent } from '@/store/marketingCloud';

const priceOf = (product: Product | null) => product?.promotionPrice || product?.salePrice || product?.listPrice;

/** Reports a product view whenever the page gains focus or shows another product. */
export function useProductViews(product: Product | null, params: RouteParams['ProductPage']): void {
  const dispatch = useAppDispatch();
  const store = useStore<RootState>();
  const { tab = TAB.HOME, syteEventInfo } = params;
  const id = product?.id;
  useProductView(product, priceOf(product), { params });

  useFocusEffect(
    useCallback(() => {
      const { auth, PDP, session, subCategories, userProfile } = store.getState();
      if (!PDP.product || PDP.product.id !== id) return;
      productDetailsViewEvent({
        product: PDP.product,
        price: priceOf(PDP.product),
        categoryId: subCategories[tab].categoryId,
        sessionId: session.sessionId,
        userId: userProfile.UID || DEVICE_UNIQUE_ID,
        visualSearchInfo: syteEventInfo,
        personalInfo: userProfile.personalInfo,
        isSignedInMember: auth.loginStatus === LoginStatus.LOGGED,
      });
      void dispatch(marketingCloudViewItemEvent());
    }, [dispatch, id, store, syteEventInfo, tab]),
  );
}
