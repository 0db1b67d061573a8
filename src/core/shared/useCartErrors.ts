import { useEffect } from 'react';

import { type ToastRequest, useToast } from '@/core/components/feedback/ToastProvider';
import { useAppDispatch, useAppSelector } from '@/store';
import { clearErrorState } from '@/store/cart';
import { ToastType } from '@/store/toasts';

const ERROR_MS = 3500;

/** What a screen tells of the bag. */
export const cartToast = (type: ToastType, message: string): ToastRequest => ({
  type,
  message,
  toastId: `cartErrorToast - ${message}`,
});

/** Shows why the bag has refused something, unless another screen says it (`speaks` false). */
export function useCartErrors(navigation: { isFocused: () => boolean }, speaks = true): void {
  const dispatch = useAppDispatch();
  const { addToast } = useToast();
  const error = useAppSelector(({ cartNew }) => cartNew.error);
  useEffect(() => {
    if (!error || !speaks || !navigation.isFocused()) return;
    addToast(cartToast(ToastType.ERROR, error));
    setTimeout(() => dispatch(clearErrorState()), ERROR_MS);
  }, [addToast, dispatch, error, speaks, navigation]);
}
