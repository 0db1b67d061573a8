import { useAppDispatch, useAppSelector } from '@/store';
import { removeToasts } from '@/store/toasts';

import { StoreToast } from './StoreToast';

/** Shows the toasts of the store over every screen, one after the other. */
export function Toasts() {
  const toast = useAppSelector((state) => state.app.toasts[0]);
  const dispatch = useAppDispatch();
  if (!toast) return null;
  return <StoreToast key={toast.id} value={toast} onDismiss={() => dispatch(removeToasts(toast.id))} />;
}
