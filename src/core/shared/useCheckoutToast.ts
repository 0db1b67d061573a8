import { useCallback } from 'react';

import { useToast } from '@/core/components/feedback/ToastProvider';
import { ToastIds, ToastType } from '@/store/toasts';

/** Milliseconds. These messages are long, and customers need to understand them before they pay again. */
const DURATION = 8000;

/**
 * Shows what has happened to a payment, the bag or the delivery during checkout. Each message replaces the previous one.
 */
export function useCheckoutToast(): { showMessage: (message: string) => void; removeMessage: () => void } {
  const { addToast, removeToast } = useToast();
  const removeMessage = useCallback(() => removeToast(ToastIds.CHECKOUT_MESSAGE), [removeToast]);
  const showMessage = useCallback(
    (message: string) => {
      removeMessage();
      addToast({ message, type: ToastType.DEFAULT, toastId: ToastIds.CHECKOUT_MESSAGE, duration: DURATION });
    },
    [addToast, removeMessage],
  );
  return { showMessage, removeMessage };
}
