import { useEffect } from 'react';

import { useToast } from '@/core/components/feedback/ToastProvider';
import { useAppDispatch, useAppSelector } from '@/store';
import { clearErrorState } from '@/store/cart';
import { ToastType } from '@/store/toasts';

const ERROR_MS = 3500;

/** Shows why the bag has refused something, unless another screen says it (`speaks` false). */
export function useCartErrors(navigation: { isFocused: () => boolean }, speaks = true): void {
  const dispatch = useAppDispatch();
  const { addToast } = useToast();
  const error = useAppSelector(({ cartNew }) => cartNew.error);
  useEffect(() => {
    if (!error || !speaks || !navigation.isFocused()) return;
    addToast({ message: error, type: ToastType.ERROR, showToast: true, toastId: `cartErrorToast - ${error}` });
    setTimeout(() => dispatch(clearErrorState()), ERROR_MS);
  }, [addToast, dispatch, error, speaks, navigation]);
}
