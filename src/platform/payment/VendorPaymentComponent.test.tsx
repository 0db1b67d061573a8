import { readFileSync } from 'node:fs';

import { act, render, waitFor } from '@testing-library/react-native';
import { createRef } from 'react';
import { AppRegistry, AppState, NativeEventEmitter, NativeModules } from 'react-native';

import { isInOutsideFlow } from '../outsideFlow';
import { handlePaymentAction, hidePaymentAction } from './paymentActions';
import type { PaymentHandle, PaymentRequest } from './paymentTypes';
import { VendorPaymentComponent } from './VendorPaymentComponent';

const CARDS = { type: 'scheme', name: 'Cards', brands: ['visa'] };
const configuration = {
  environment: 'test',
  clientKey: 'test_sandboxShop',
  countryCode: 'CA',
  amount: { currency: 'CAD', value: 2900 },
  returnUrl: 'qavkestrine://KlarnaRedirectResult',
};

const CARD = { type: 'scheme', holderName: 'P. Raman', encryptedCardNumber: 'opaque' };
const emit = (component: string, event: string, data: object) =>
  new NativeEventEmitter(NativeModules[component]).emit(event, data);
const submitCard = () => emit('AdyenDropIn', 'didSubmitCallback', { paymentData: { paymentMethod: CARD } });

function mount() {
  const ref = createRef<PaymentHandle>();
  const onSubmit = jest.fn();
  const onError = jest.fn();
  render(<VendorPaymentComponent ref={ref} onSubmit={onSubmit} onError={onError} />);
  const start = (request: Partial<PaymentRequest> = {}) =>
    act(() =>
      ref.current?.start({ component: 'scheme', configuration, methods: { paymentMethods: [CARDS] }, ...request }),
    );
  return { ref, start, onSubmit, onError };
}

test("passes a card from the vendor's sheet to the shop, and the result back to the sheet", async () => {
  // The vendor's library warns that a later major version opens card forms in another way.
  jest.spyOn(console, 'warn').mockImplementation();
  const open = jest.spyOn(NativeModules.AdyenDropIn, 'open').mockClear();
  const hide = jest.spyOn(NativeModules.AdyenDropIn, 'hide');
  const { ref, start, onSubmit } = mount();
  start();
  await waitFor(() => expect(open).toHaveBeenCalledTimes(1));
  expect(open.mock.lastCall).toEqual([{ paymentMethods: [CARDS] }, expect.objectContaining(configuration)]);

  submitCard();
  expect(onSubmit).toHaveBeenCalledWith({ paymentMethod: CARD, returnUrl: configuration.returnUrl });
  ref.current?.hide(false);
  expect(hide).toHaveBeenLastCalledWith(false, expect.anything());
});

test('a closed component does not receive the card that is entered in another component', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  const open = jest.spyOn(NativeModules.AdyenDropIn, 'open').mockClear();
  const payment = mount();
  payment.start();
  await waitFor(() => expect(open).toHaveBeenCalledTimes(1));
  submitCard();
  payment.ref.current?.hide(false);
  const profile = mount();
  profile.start();
  await waitFor(() => expect(open).toHaveBeenCalledTimes(2));
  submitCard();
  expect(profile.onSubmit).toHaveBeenCalledTimes(1);
  expect(payment.onSubmit).toHaveBeenCalledTimes(1);
});

test("closes PayPal's sheet when the order is being created, since its cancel button would not work", async () => {
  const hide = jest.spyOn(NativeModules.AdyenInstant, 'hide').mockClear();
  const { start, onSubmit } = mount();
  const open = jest.spyOn(NativeModules.AdyenInstant, 'open');
  start({ component: 'paypal', methods: { paymentMethods: [{ type: 'paypal', name: 'PayPal' }] } });
  await waitFor(() => expect(open).toHaveBeenCalled());
  emit('AdyenInstant', 'didSubmitCallback', { paymentData: { paymentMethod: { type: 'paypal' } } });
  expect(onSubmit).toHaveBeenCalledTimes(1);
  await waitFor(() => expect(hide).toHaveBeenCalledTimes(1));
});

test('does not close a form that failed to open, since closing it would crash the app on Android', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  const open = jest.spyOn(NativeModules.AdyenDropIn, 'open').mockClear();
  const hide = jest.spyOn(NativeModules.AdyenDropIn, 'hide').mockClear();
  const { ref, start, onError } = mount();
  start();
  await waitFor(() => expect(open).toHaveBeenCalled());
  act(() => emit('AdyenDropIn', 'didFailCallback', { message: 'No launcher', errorCode: 'noActivity' }));
  expect(onError).toHaveBeenCalledWith(expect.objectContaining({ errorCode: 'noActivity' }));
  act(() => ref.current?.hide(false));
  expect(hide).not.toHaveBeenCalled();
});

test.each([
  ['an unknown country', { configuration: { ...configuration, countryCode: 'ca' } }],
  ['a payment method that the shop does not offer', { component: 'paypal' as const }],
  ['an invalid client key', { configuration: { ...configuration, clientKey: 'x' } }],
])('reports an error for %s instead of crashing, and can open the next payment', async (_what, request) => {
  jest.spyOn(console, 'error').mockImplementation();
  jest.spyOn(console, 'warn').mockImplementation();
  const { start, onError } = mount();
  start(request);
  await waitFor(() => expect(onError).toHaveBeenCalledWith(expect.objectContaining({ errorCode: 'notStarted' })));
  const open = jest.spyOn(NativeModules.AdyenDropIn, 'open').mockClear();
  start();
  await waitFor(() => expect(open).toHaveBeenCalled());
});

test('on Android, returning through the icon of the app counts as closing the card form', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  const open = jest.spyOn(NativeModules.AdyenDropIn, 'open').mockClear();
  const { start, onError } = mount();
  start();
  await waitFor(() => expect(open).toHaveBeenCalled());
  act(() => emit('AdyenDropIn', 'didFailCallback', { message: 'DropIn result is null', errorCode: 'unknown' }));
  expect(onError).toHaveBeenCalledWith(expect.objectContaining({ errorCode: 'canceledByShopper' }));
});

const mockFinishTask = jest.fn();
jest.mock('react-native/Libraries/ReactNative/NativeHeadlessJsTaskSupport', () => ({
  default: { notifyTaskFinished: mockFinishTask },
}));
test("does not end the background task that keeps Android's timers running during a card payment", async () => {
  const library = 'node_modules/@adyen/react-native/android/src/main/java/com/adyenreactnativesdk';
  const source = readFileSync(`${library}/component/dropin/DropInModule.kt`, 'utf8');
  AppRegistry.startHeadlessTask(1, /TASK_NAME = "(\w+)"/.exec(source)![1]!, {});
  await new Promise(setImmediate);
  expect(mockFinishTask).not.toHaveBeenCalled();
});

const action = { type: 'redirect', paymentMethodType: 'paypal', url: 'https://pay.example' };

test('an open payment page prevents app restarts, and returns a result unless the app hides the page', async () => {
  const handle = jest.spyOn(NativeModules.AdyenAction, 'handle').mockClear();
  const hide = jest.spyOn(NativeModules.AdyenAction, 'hide').mockClear();
  handle.mockResolvedValueOnce({ details: { redirectResult: 'approved' } });
  await expect(handlePaymentAction(action, configuration)).resolves.toBe('approved');
  // The payment page must be closed now, or it would cover the app until the shop has processed the payment.
  expect(hide).toHaveBeenCalledTimes(1);

  handle.mockReturnValueOnce(new Promise(() => undefined));
  const abandoned = handlePaymentAction(action, configuration);
  expect(isInOutsideFlow()).toBe(true);
  await waitFor(() => expect(handle).toHaveBeenCalledTimes(2));
  hidePaymentAction();
  await expect(abandoned).resolves.toBeUndefined();
});

test('opens and closes a payment page only while the app is in front, to avoid a crash on Android', async () => {
  const handle = jest.spyOn(NativeModules.AdyenAction, 'handle').mockClear().mockResolvedValue({});
  const hide = jest.spyOn(NativeModules.AdyenAction, 'hide').mockClear();
  const listen = jest.spyOn(AppState, 'addEventListener').mockClear();
  Object.assign(AppState, { currentState: 'background' });
  const given = handlePaymentAction(action, configuration);
  hidePaymentAction();
  const wanted = handlePaymentAction(action, configuration);
  await given;
  expect([handle.mock.calls, hide.mock.calls]).toEqual([[], []]);

  Object.assign(AppState, { currentState: 'active' });
  for (const [, tell] of listen.mock.calls) tell('active');
  await wanted;
  expect(handle).toHaveBeenCalledTimes(1);
  expect(hide.mock.invocationCallOrder[0]).toBeLessThan(handle.mock.invocationCallOrder[0]!);
});
