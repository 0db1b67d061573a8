import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';
import { useStore } from 'react-redux';

import { type RootState, useAppDispatch, useAppSelector } from '@/store';
import { loggedIn } from '@/store/authentication/loginStatus';
import {
  cleanProductsWithColors,
  fetchProduct,
  pageOf,
  popProductFromPocket,
  type ProductPageState,
} from '@/store/PDP';
import { cleanRecommendations } from '@/store/recommendations';
import { resetFilters } from '@/store/reviews';
import { STATUS } from '@/store/status';

import type { ProductPageNavigation } from './pageGetter';

/**
 * Returns the state of this page. Keeps the state after the store has removed it, because a closing page stays visible
 * until its animation ends.
 */
export function useOwnPage(navigation: ProductPageNavigation, productId: string): ProductPageState {
  const dispatch = useAppDispatch();
  const store = useStore<RootState>();
  const [page, setPage] = useState(() => store.getState().PDP.page);
  const current = useAppSelector(({ PDP }) => pageOf(PDP, page));
  const [shown, setShown] = useState<ProductPageState>(() => current ?? store.getState().PDP);
  if (current && current !== shown) setShown(current);

  // Remove the page's product from the store when the page closes. `beforeRemove` also fires for the back navigation of
  // the browser and the system.
  useEffect(
    () =>
      navigation.addListener('beforeRemove', () => {
        if (store.getState().PDP.page !== page) return;
        dispatch(cleanRecommendations());
        dispatch(resetFilters());
        dispatch(popProductFromPocket());
      }),
    [dispatch, navigation, page, store],
  );

  // Reload when the home screen has removed the product from the store, or when loading failed while another page was
  // on top.
  useFocusEffect(
    useCallback(() => {
      const { PDP } = store.getState();
      const own = pageOf(PDP, page);
      const isWaiting = own?.call && own.status !== STATUS.ERROR;
      if (own?.product || isWaiting) return;
      setPage(PDP.page);
      void dispatch(fetchProduct({ productId }));
    }, [dispatch, page, productId, store]),
  );

  // Reload after a sign-in or sign-out, because prices, badges and hearts differ for members.
  const isSignedIn = useAppSelector(loggedIn);
  const wasSignedIn = useRef(isSignedIn);
  useEffect(() => {
    const hasChanged = wasSignedIn.current !== isSignedIn;
    wasSignedIn.current = isSignedIn;
    const { PDP } = store.getState();
    if (!hasChanged || PDP.page !== page || !PDP.product) return;
    dispatch(cleanProductsWithColors());
    void dispatch(fetchProduct({ productId: PDP.product.id }));
  }, [dispatch, isSignedIn, page, store]);

  return shown;
}
