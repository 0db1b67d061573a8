import { useEffect, useRef } from 'react';

import { type ToastRequest, useToast } from '@/core/components/feedback/ToastProvider';
import { useAppDispatch, useAppSelector } from '@/store';
import { clearErrorState, clearSuccessMessage, selectIsCartBusy } from '@/store/cart';
import { ToastType } from '@/store/toasts';
import { clearErrorMessage } from '@/store/wishlist';

/** Creates a toast with a message about the bag. */
export const cartToast = (type: ToastType, message: string): ToastRequest => ({
  type,
  message,
  toastId: `cartErrorToast - ${message}`,
});

/**
 * Shows an error text from the Redux store as a toast. The toast disappears when the bag is changed again. `clear`
 * removes the text from the store, so that the same error can be shown again.
 */
function useErrorToast(error: string | null, clear: typeof clearErrorState | typeof clearErrorMessage): void {
  const dispatch = useAppDispatch();
  const { addToast, removeToast } = useToast();
  const isBusy = useAppSelector(selectIsCartBusy);
  const shown = useRef<string[]>([]);
  useEffect(() => {
    if (isBusy) shown.current.splice(0).forEach(removeToast);
  }, [isBusy, removeToast]);
  useEffect(() => {
    if (!error) return;
    const toast = cartToast(ToastType.ERROR, error);
    shown.current.push(toast.toastId);
    addToast(toast);
    dispatch(clear());
  }, [addToast, clear, dispatch, error]);
}

/**
 * Shows the results of changes to the bag. Rendered once, above all screens: customers may have left the screen where
 * they made the change.
 */
export function CartToasts() {
  const dispatch = useAppDispatch();
  const { addToast } = useToast();
  useErrorToast(
    useAppSelector(({ cartNew }) => cartNew.error),
    clearErrorState,
  );
  useErrorToast(
    useAppSelector(({ wishlist }) => wishlist.error),
    clearErrorMessage,
  );
  const successMessage = useAppSelector(({ cartNew }) => cartNew.successMessage);
  useEffect(() => {
    if (!successMessage) return;
    addToast(cartToast(ToastType.SUCCESS, successMessage));
    dispatch(clearSuccessMessage());
  }, [addToast, dispatch, successMessage]);
  return null;
}
