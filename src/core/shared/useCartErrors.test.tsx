import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';

import * as toasts from '@/core/components/feedback/ToastProvider';
import { store } from '@/store';
import { addProductToCart } from '@/store/cart';

import { useCartErrors } from './useCartErrors';

it('tells of a refusal on the screen in front only, and on no other one that is opened later', async () => {
  jest.useFakeTimers();
  const addToast = jest.fn();
  jest.spyOn(toasts, 'useToast').mockReturnValue({ addToast, removeToast: jest.fn() });
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  for (const isFocused of [true, false]) renderHook(() => useCartErrors({ isFocused: () => isFocused }), { wrapper });
  await act(async () => void (await store.dispatch(addProductToCart({ productId: 'x' }))));
  const { error } = store.getState().cartNew;
  expect(addToast.mock.calls).toEqual([[expect.objectContaining({ type: 'error', message: error })]]);
  act(() => jest.advanceTimersByTime(4000));
  renderHook(() => useCartErrors({ isFocused: () => true }), { wrapper });
  expect(addToast).toHaveBeenCalledTimes(1);
  jest.useRealTimers();
});
