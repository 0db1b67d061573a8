import '@/app/wire';

import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';

import { initializeAppConfig } from '@/config/remoteConfig';
import { setUpSandboxApp, waitUntil } from '@/services/testing/sandboxApp';
import { store } from '@/store';
import { checkSession, emailSignIn } from '@/store/authentication/AuthenticationSlice';
import { addProductToCart, productsContent } from '@/store/cart';

import { BopisStoresModal } from './BopisStoresModal';

const app = setUpSandboxApp();
const metrics = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 47, left: 0, right: 0, bottom: 34 },
};

beforeEach(() => app.reset());

test("selects the nearest store after a search, and keeps the customer's choice when the page reopens", async () => {
  await initializeAppConfig();
  await store.dispatch(checkSession());
  await store.dispatch(emailSignIn({ email: 'tier1@example.com', password: 'Sandbox1!' }));
  await store.dispatch(addProductToCart({ productId: '10204003000' }));
  await waitUntil(() => productsContent(store.getState()).length === 1);
  const props = { navigation: { goBack: jest.fn(), navigate: jest.fn() } } as unknown;
  const open = () =>
    render(
      <SafeAreaProvider initialMetrics={metrics}>
        <Provider store={store}>
          <BopisStoresModal {...(props as ComponentProps<typeof BopisStoresModal>)} />
        </Provider>
      </SafeAreaProvider>,
    );
  const { unmount } = await open();
  const chosen = () => store.getState().cart.bopis.selectedBopisStore;
  const type = (text: string) =>
    act(async () => void fireEvent.changeText(screen.getByTestId('pickup-stores-place'), text));

  await type('Toronto');
  await type('Vancouver');
  await screen.findByText(/results for Vancouver/);
  expect(chosen()).toMatchObject({ customerPostalCode: 'Vancouver', shippingAddress: { state: 'BC' } });

  const other = screen.getAllByRole('radio').find((row) => !row.props['aria-checked'])!;
  await act(async () => void fireEvent.press(other));
  await waitUntil(() => other.props.testID === chosen().storeName);

  await type('');
  await unmount();
  await open();
  await screen.findByRole('radio', { name: chosen().storeName, checked: true });
});
