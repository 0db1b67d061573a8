import { useEffect, useEffectEvent, useRef } from 'react';

import { type ToastRequest, useToast } from '@/core/components/feedback/ToastProvider';
import { useAppDispatch, useAppSelector } from '@/store';
import { clearErrorState, selectIsCartBusy } from '@/store/cart';
import { ToastType } from '@/store/toasts';

/** What a screen tells of the bag. */
export const cartToast = (type: ToastType, message: string): ToastRequest => ({
  type,
  message,
  toastId: `cartErrorToast - ${message}`,
});

/**
 * Shows a text of the store that says what went wrong, until the bag is changed again: the message must not stand
 * over what has worked since. `take` clears the text, so that the same one can be shown again.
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

/** Shows why the bag has refused something, on the screen in front only. */
export function useCartErrors(isInFront: () => boolean): void {
  const dispatch = useAppDispatch();
  const error = useAppSelector(({ cartNew }) => cartNew.error);
  useErrorToast(error, () => dispatch(clearErrorState()), isInFront);
}
