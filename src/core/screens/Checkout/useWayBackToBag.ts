import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';

import { NAV } from '@/constants/navigation';
import { useToast } from '@/core/components/feedback/ToastProvider';
import { mergedTranslator } from '@/localisation';
import { NavigationService } from '@/routing/NavigationService';
import { useAppDispatch, useAppSelector } from '@/store';
import { removeGiftCards } from '@/store/checkout';
import { ToastType } from '@/store/toasts';

import { whyNoOrder } from './dockSteps';

/** A bag that can't be ordered any more, since others buy too, leads from the steps back to where it can be mended. */
export function useWayBackToBag(routeName: string): void {
  const dispatch = useAppDispatch();
  const { addToast, removeToast } = useToast();
  const isFocused = useIsFocused();
  const reason = useAppSelector((state) =>
    // While an order is made or taken back, the bag isn't what it will be.
    state.cartNew.basket.basket_id && state.checkoutSlice.stage === 'none' ? whyNoOrder(state) : undefined,
  );
  const isLeaving = !!reason && isFocused && routeName !== NAV.KEYS.CART;
  useEffect(() => {
    if (!isLeaving) return;
    const message = mergedTranslator.t(reason);
    const toastId = `cartErrorToast - ${message}`;
    // A refused order may just have said the same.
    removeToast(toastId);
    addToast({ message, type: ToastType.DEFAULT, showToast: true, toastId });
    dispatch(removeGiftCards());
    NavigationService.navigate(NAV.STACKS.CART_STACK, { screen: NAV.KEYS.CART });
  }, [addToast, dispatch, isLeaving, reason, removeToast]);
}
