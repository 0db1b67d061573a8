import '@/app/wire';

import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { initializeAppConfig } from '@/config/remoteConfig';
import { setUpSandboxApp, waitUntil } from '@/services/testing/sandboxApp';
import { store } from '@/store';
import { checkSession, emailSignIn } from '@/store/authentication/AuthenticationSlice';
import { addProductToCart, productsContent } from '@/store/cart';

import { OlderBopisStoresModal } from './OlderBopisStoresModal';

const app = setUpSandboxApp();

beforeEach(() => app.reset());

test('chooses the nearest store of each place, until another one is pressed', async () => {
  await initializeAppConfig();
  await store.dispatch(checkSession());
  await store.dispatch(emailSignIn({ email: 'tier1@example.com', password: 'Sandbox1!' }));
  await store.dispatch(addProductToCart({ productId: '10204003000' }));
  await waitUntil(() => productsContent(store.getState()).length === 1);
  const navigation = { goBack: jest.fn(), navigate: jest.fn() };
  render(
    <Provider store={store}>
      <OlderBopisStoresModal navigation={navigation} />
    </Provider>,
  );
  const chosen = () => store.getState().cart.bopis.selectedBopisStore;
  const type = (text: string) =>
    act(async () => void fireEvent.changeText(screen.getByTestId('pickup-stores-place'), text));

  await type('Toronto');
  await type('Vancouver');
  await screen.findByText(/results for Vancouver/);
  expect(chosen()).toMatchObject({ customerPostalCode: 'Vancouver', shippingAddress: { state: 'BC' } });

  const other = screen.getAllByRole('radio').find((row) => !row.props['aria-checked'])!;
  await act(async () => void fireEvent.press(other));
  await waitUntil(() => other.props.testID === `store-chooser-store-${chosen().storeId}`);
});
