import { Toast } from '@/core/components/StoreToast/Toast';
import { useAppDispatch, useAppSelector } from '@/store';
import { removeToasts } from '@/store/toasts';

/** Shows the toasts of the store over every screen, one after the other. */
export function Toasts() {
  const toast = useAppSelector((state) => state.app.toasts[0]);
  const dispatch = useAppDispatch();
  if (!toast) return null;
  return <Toast key={toast.id} value={toast} onDismiss={() => dispatch(removeToasts(toast.id))} />;
}
