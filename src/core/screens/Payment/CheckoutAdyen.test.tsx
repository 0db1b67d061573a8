import '@/app/wire';

import { act, render, screen, waitFor } from '@testing-library/react-native';
import { NativeEventEmitter, NativeModules } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';

import { ActivityIndicatorProvider } from '@/core/components/feedback/ActivityIndicatorProvider';
import { ToastProvider } from '@/core/components/feedback/ToastProvider';
import type { PaymentMethodId } from '@/domain/order';
import { NavigationService } from '@/routing/NavigationService';
import { pressOnPaymentPage, setUpSandboxApp } from '@/services/testing/sandboxApp';
import { store } from '@/store';
import { checkSession, emailSignIn } from '@/store/authentication/AuthenticationSlice';
import { addProductToCart, addPromoCodeToCart, getAllInfoForBasket } from '@/store/cart';
import {
  applyGiftCardBalance,
  returnFromPaymentPage,
  toggleAdyenCreditCardPanel,
  updateCheckoutPaymentMethod,
} from '@/store/checkout';
import { fillBag } from '@/store/testing/orders';

import { CheckoutAdyen } from './CheckoutAdyen';
import { PaymentOptions } from './PaymentOptions';

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual<object>('@react-navigation/native'),
  useIsFocused: () => true,
}));

// Use the vendor's payment component, as in builds for customers.
jest.mock('@/platform/payment/PaymentComponent', () => {
  const { VendorPaymentComponent } = jest.requireActual<typeof import('@/platform/payment/VendorPaymentComponent')>(
    '@/platform/payment/VendorPaymentComponent',
  );
  return { PaymentComponent: VendorPaymentComponent };
});

const METRICS = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
};
const app = setUpSandboxApp();

beforeEach(async () => {
  await app.reset();
  await store.dispatch(checkSession());
  await store.dispatch(emailSignIn({ email: 'tier1@example.com', password: 'Sandbox1!' }));
  await fillBag(app);
  render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <Provider store={store}>
        <ActivityIndicatorProvider>
          <ToastProvider>
            <PaymentOptions />
            <CheckoutAdyen />
          </ToastProvider>
        </ActivityIndicatorProvider>
      </Provider>
    </SafeAreaProvider>,
  );
});

const emit = (component: string, event: string, data: object) =>
  act(async () => new NativeEventEmitter(NativeModules[component]).emit(event, data));

const submitCard = () => {
  const paymentMethod = { type: 'scheme', holderName: 'P. Raman', encryptedCardNumber: 'test_4111111111111111' };
  return emit('AdyenDropIn', 'didSubmitCallback', { paymentData: { paymentMethod } });
};

/** Simulates a press on the pay button, and waits until the vendor's component opens. */
async function press(method: PaymentMethodId, component: string) {
  const open = jest.spyOn(NativeModules[component], 'open').mockClear();
  await act(async () => {
    store.dispatch(updateCheckoutPaymentMethod(method));
    store.dispatch(toggleAdyenCreditCardPanel(true));
  });
  await waitFor(() => expect(open).toHaveBeenCalledTimes(1));
}

test('pays with an encrypted card and closes the card form', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  const hide = jest.spyOn(NativeModules.AdyenDropIn, 'hide').mockClear();
  await press('CREDIT_CARD', 'AdyenDropIn');
  // A second press, before the form covers the button.
  await act(async () => void store.dispatch(toggleAdyenCreditCardPanel(true)));
  await submitCard();
  await waitFor(() => expect(hide).toHaveBeenCalledWith(true, expect.anything()));
  expect(NativeModules.AdyenDropIn.open).toHaveBeenCalledTimes(1);
  expect(app.sandbox.world.books).toMatchObject([{ kind: 'charge', method: 'CREDIT_CARD' }]);
});

test('charges nothing if the bag has changed since the card form was opened', async () => {
  jest.spyOn(NavigationService, 'isOpen').mockReturnValue(true);
  await press('CREDIT_CARD', 'AdyenDropIn');
  await act(async () => void (await store.dispatch(addProductToCart({ productId: '10204003003' }))));
  await submitCard();
  await screen.findByText(/bag has changed/);
  expect(app.sandbox.world.books).toEqual([]);
});

test('closes the PayPal page when a link has delivered the result', async () => {
  const handle = jest.spyOn(NativeModules.AdyenAction, 'handle').mockClear();
  const hide = jest.spyOn(NativeModules.AdyenAction, 'hide').mockClear();
  await press('PayPal', 'AdyenInstant');
  await emit('AdyenInstant', 'didSubmitCallback', { paymentData: { paymentMethod: { type: 'paypal' } } });
  await waitFor(() => expect(handle).toHaveBeenCalledTimes(1));
  const { result } = await pressOnPaymentPage((handle.mock.lastCall![0] as { url: string }).url, 'Pay now');
  await act(async () => void (await store.dispatch(returnFromPaymentPage({ redirectResult: result }))));
  await waitFor(() => expect(hide).toHaveBeenCalledTimes(1));
});

test('cancels an unpaid PayPal order when the customer tries again or leaves the payment step', async () => {
  const giftCard = { cardNumber: '6006491000000000025', pin: '1234' };
  await act(async () => void (await store.dispatch(applyGiftCardBalance(giftCard))));
  const handle = jest.spyOn(NativeModules.AdyenAction, 'handle').mockClear();
  const hide = jest.spyOn(NativeModules.AdyenAction, 'hide');
  for (const time of [1, 2]) {
    await press('PayPal', 'AdyenInstant');
    await emit('AdyenInstant', 'didSubmitCallback', { paymentData: { paymentMethod: { type: 'paypal' } } });
    await waitFor(() => expect(handle).toHaveBeenCalledTimes(time));
  }
  const orders = () => app.sandbox.world.orders.map(({ status }) => status);
  expect(orders()).toEqual(['failed', 'created']);
  expect(store.getState().checkoutSlice.stage).toBe('redirected');
  // The customer leaves the payment step, for example through a link. PayPal's page must not stay open.
  hide.mockClear();
  screen.unmount();
  await waitFor(() => expect(hide).toHaveBeenCalledTimes(1));
  await waitFor(() => expect(orders()).toEqual(['failed', 'failed']));
});

test.each([
  ["closes PayPal's page", 'Your last order was not paid'],
  ['presses the pay button again', 'Your bag has changed'],
])('names a promo code that has expired when the customer %s', async (action, message) => {
  app.sandbox.settings.restoresBaskets = false;
  await act(async () => {
    await store.dispatch(addPromoCodeToCart('WELCOME10'));
    await store.dispatch(getAllInfoForBasket());
  });
  const handle = jest.spyOn(NativeModules.AdyenAction, 'handle').mockClear();
  const isClosed = action.startsWith('closes');
  handle.mockImplementationOnce(async () => {
    app.sandbox.world.promoCodes.find(({ code }) => code === 'WELCOME10')!.isExpired = true;
    return isClosed ? Promise.reject(new Error('Closed')) : new Promise(() => {});
  });
  await press('PayPal', 'AdyenInstant');
  await emit('AdyenInstant', 'didSubmitCallback', { paymentData: { paymentMethod: { type: 'paypal' } } });
  await waitFor(() => expect(handle).toHaveBeenCalledTimes(1));
  if (!isClosed) await act(async () => void store.dispatch(toggleAdyenCreditCardPanel(true)));
  await screen.findByText(new RegExp(`^WELCOME10: Not applied\\s${message}`));
});

test('cancels a PayPal order that is still being created when a link closes the payment step', async () => {
  const handle = jest.spyOn(NativeModules.AdyenAction, 'handle').mockClear();
  await press('PayPal', 'AdyenInstant');
  await emit('AdyenInstant', 'didSubmitCallback', { paymentData: { paymentMethod: { type: 'paypal' } } });
  screen.unmount();
  await waitFor(() => expect(app.sandbox.world.orders).toMatchObject([{ status: 'failed' }]));
  expect(handle).not.toHaveBeenCalled();
});

test('shows an error if Apple Pay fails, but not if the customer closes it', async () => {
  await press('CHASE_APPLE_PAY', 'AdyenApplePay');
  await emit('AdyenApplePay', 'didFailCallback', { message: 'Closed', errorCode: 'canceledByShopper' });
  expect(screen.queryByText('An error occurred')).toBeNull();
  await press('CHASE_APPLE_PAY', 'AdyenApplePay');
  await emit('AdyenApplePay', 'didFailCallback', { message: 'The device can not pay.' });
  await screen.findByText('An error occurred');
});
