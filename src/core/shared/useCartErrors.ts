import { useEffect, useEffectEvent, useRef } from 'react';

import { type ToastRequest, useToast } from '@/core/components/feedback/ToastProvider';
import { useAppDispatch, useAppSelector } from '@/store';
import { clearErrorState, selectIsCartBusy } from '@/store/cart';
import { ToastType } from '@/store/toasts';

/** Creates a toast with a message about the bag. */
export const cartToast = (type: ToastType, message: string): ToastRequest => ({
  type,
  message,
  toastId: `cartErrorToast - ${message}`,
});

/**
 * Shows an error text from the Redux store as a toast. The toast disappears when the bag is changed again. `take` must
 * clear the text in the store, so that the same error can be shown again.
 */
export function useErrorToast(error: string | null, take: () => void, isInFront = () => true): void {
  const { addToast, removeToast } = useToast();
  const isBusy = useAppSelector(selectIsCartBusy);
  const told = useRef<string[]>([]);
  useEffect(() => {
    if (isBusy) told.current.splice(0).forEach(removeToast);
  }, [isBusy, removeToast]);

  const tell = useEffectEvent((message: string) => {
    if (!isInFront()) return;
    const toast = cartToast(ToastType.ERROR, message);
    told.current.push(toast.toastId);
    addToast(toast);
    take();
  });
  useEffect(() => {
    if (error) tell(error);
  }, [error]);
}

/** Shows errors of the bag, but only on the screen in front. */
export function useCartErrors(isInFront: () => boolean): void {
  const dispatch = useAppDispatch();
  const error = useAppSelector(({ cartNew }) => cartNew.error);
  useErrorToast(error, () => dispatch(clearErrorState()), isInFront);
}
