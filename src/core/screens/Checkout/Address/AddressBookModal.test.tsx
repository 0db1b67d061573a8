import '@/app/wire';

import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { setUpSandboxApp } from '@/services/testing/sandboxApp';
import { store } from '@/store';
import { checkSession, emailSignIn } from '@/store/authentication/AuthenticationSlice';
import { addProductToCart } from '@/store/cart';

import { AddressBookModal } from './AddressBookModal';

const app = setUpSandboxApp();

test('bills to the first address, even in another country, without saving it', async () => {
  await app.reset();
  await store.dispatch(checkSession());
  await store.dispatch(emailSignIn({ email: 'tier1@example.com', password: 'Sandbox1!' }));
  await store.dispatch(addProductToCart({ productId: '10204003003' }));
  const office = {
    firstName: 'Ana',
    lastName: 'Lee',
    addressOne: '80 Pine Street',
    addressTwo: '',
    city: 'Seattle',
    state: 'WA',
    zipcode: '98122',
    country: 'US',
    phone: '(206)555-0134',
  };
  const onDone = jest.fn();
  await render(
    <Provider store={store}>
      <AddressBookModal isBillingAddress edited={office} setEdited={jest.fn()} onDone={onDone} />
    </Provider>,
  );
  await act(async () => void fireEvent.press(screen.getByTestId('save-address')));
  await waitFor(() => expect(onDone).toHaveBeenCalled());
  expect(app.sandbox.world.baskets[0]!.billingAddress).toMatchObject({
    address1: '80 Pine Street',
    country_code: 'US',
  });
  expect(app.sandbox.world.customers.list.find(({ email }) => email === 'tier1@example.com')!.addresses).toEqual([]);
  expect(store.getState().addressFormNew.isBillingSwitchEnabled).toBe(false);
});
