import { act, render } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import * as toasts from '@/core/components/feedback/ToastProvider';
import { store } from '@/store';
import { addProductToCart } from '@/store/cart';

import { CartToasts } from './CartToasts';

it('shows an error only once, and removes it on the next attempt', async () => {
  const toast = { addToast: jest.fn(), removeToast: jest.fn() };
  jest.spyOn(toasts, 'useToast').mockReturnValue(toast);
  const tryToAdd = () => store.dispatch(addProductToCart({ productId: 'x' }));
  render(
    <Provider store={store}>
      <CartToasts />
    </Provider>,
  );
  let message: unknown;
  await act(async () => {
    message = (await tryToAdd()).payload;
  });
  expect(toast.addToast.mock.calls).toEqual([[expect.objectContaining({ type: 'error', message })]]);

  expect(toast.removeToast).not.toHaveBeenCalled();
  await act(async () => void tryToAdd());
  expect(toast.removeToast.mock.calls.map(([id]) => id)).toEqual([toast.addToast.mock.calls[0][0].toastId]);
});
