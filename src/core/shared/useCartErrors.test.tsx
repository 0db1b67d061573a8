import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';

import * as toasts from '@/core/components/feedback/ToastProvider';
import { store } from '@/store';
import { addProductToCart } from '@/store/cart';

import { useCartErrors } from './useCartErrors';

it('shows an error only once, on the screen in front, and removes it on the next attempt', async () => {
  const toast = { addToast: jest.fn(), removeToast: jest.fn() };
  jest.spyOn(toasts, 'useToast').mockReturnValue(toast);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const open = (isInFront: boolean) => renderHook(() => useCartErrors(() => isInFront), { wrapper });
  const tryToAdd = () => store.dispatch(addProductToCart({ productId: 'x' }));
  [true, false].forEach(open);
  let message: unknown;
  await act(async () => {
    message = (await tryToAdd()).payload;
  });
  open(true);
  expect(toast.addToast.mock.calls).toEqual([[expect.objectContaining({ type: 'error', message })]]);

  expect(toast.removeToast).not.toHaveBeenCalled();
  await act(async () => void tryToAdd());
  expect(toast.removeToast.mock.calls.map(([id]) => id)).toEqual([toast.addToast.mock.calls[0][0].toastId]);
});
