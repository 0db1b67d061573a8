import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { useStore } from 'react-redux';

import { NAV } from '@/constants/navigation';
import { useToast } from '@/core/components/feedback/ToastProvider';
import { mergedTranslator, type TextKey } from '@/localisation';
import { NavigationService } from '@/routing/NavigationService';
import { type RootState, useAppDispatch, useAppSelector } from '@/store';
import { removeGiftCards, selectIsPickupOutdated, selectIsSentElsewhere } from '@/store/checkout';
import { ToastIds, ToastReset, ToastType } from '@/store/toasts';

import { whyNoOrder } from './dockSteps';

function whyBackToBag(state: RootState, routeName: string): TextKey | undefined {
  const { basket } = state.cartNew;
  // While an order is made or taken back, the bag is about to change.
  if (!basket.basket_id || state.checkoutSlice.stage !== 'none') return undefined;
  // Stores are searched on the address step.
  const isPickupOutdated = routeName !== NAV.KEYS.CHECKOUT_ADDRESS && selectIsPickupOutdated(state);
  // A bag without a way of delivery on the payment step is a new one: another device has ordered the former.
  const isPayment = routeName === NAV.KEYS.CHECKOUT_PAYMENT;
  const isOtherBag = isPayment && !basket.shipments?.[0]?.shipping_method;
  const reason = whyNoOrder(state) ?? (isOtherBag || isPickupOutdated ? 'checkout.errors.bagHasChanged' : undefined);
  return reason ?? (isPayment && selectIsSentElsewhere(state) ? 'checkout.errors.deliveryHasChanged' : undefined);
}

/** Leads from the steps of the checkout back to the bag when it can't be ordered any more, and says why. */
export function useWayBackToBag(routeName: string): void {
  const dispatch = useAppDispatch();
  const { getState } = useStore<RootState>();
  const { addToast, removeToast } = useToast();
  const isFocused = useIsFocused();
  const reason = useAppSelector((state) => whyBackToBag(state, routeName));
  const isLeaving = !!reason && isFocused && routeName !== NAV.KEYS.CART;
  useEffect(() => {
    if (!isLeaving) return;
    // A refused order may just have said the same.
    removeToast(ToastIds.NO_ORDER);
    // A bag whose order was let go of is empty, too. The customer has just been told of that order.
    const notSettled = mergedTranslator.t('checkout.errors.orderNotSettled');
    if (!getState().app.toasts.some(({ text }) => text === notSettled)) {
      // The step that failed for it has left a toast of its own.
      dispatch(ToastReset());
      addToast({ message: mergedTranslator.t(reason), type: ToastType.DEFAULT, toastId: ToastIds.NO_ORDER });
    }
    dispatch(removeGiftCards());
    NavigationService.navigate(NAV.STACKS.CART_STACK, { screen: NAV.KEYS.CART });
  }, [addToast, dispatch, getState, isLeaving, reason, removeToast]);
}
