import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { setUpSandboxApp, waitUntil } from '@/services/testing/sandboxApp';

const { app, m } = setUpSandboxApp(() => ({
  ...jest.requireActual<object>('@/app/wire'),
  ...jest.requireActual<typeof import('@/config/remoteConfig')>('@/config/remoteConfig'),
  ...jest.requireActual<typeof import('@/store/authentication/AuthenticationSlice')>(
    '@/store/authentication/AuthenticationSlice',
  ),
  store: jest.requireActual<typeof import('@/store')>('@/store').store,
  ...jest.requireActual<typeof import('@/store/cart')>('@/store/cart'),
  ...jest.requireActual<typeof import('./BopisStoresModal')>('./BopisStoresModal'),
}));

beforeEach(() => app.reset());

test('chooses the nearest store of each place, until another one is pressed', async () => {
  await m.initializeAppConfig();
  await m.store.dispatch(m.checkSession());
  await m.store.dispatch(m.emailSignIn({ email: 'tier1@example.com', password: 'Sandbox1!' }));
  await m.store.dispatch(m.addProductToCart({ productId: '10204003000' }));
  await waitUntil(() => m.selectCartRows(m.store.getState()).length === 1);
  const navigation = { goBack: jest.fn(), navigate: jest.fn() };
  render(
    <Provider store={m.store}>
      <m.BopisStoresModal navigation={navigation} />
    </Provider>,
  );
  const chosen = () => m.store.getState().cart.bopis.selectedBopisStore;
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
