import '@/app/wire';

import type { PaymentData } from '@/domain/order';
import { setUpSandboxApp, waitUntil } from '@/services/testing/sandboxApp';
import { store } from '@/store';

import { checkSession, deleteAccount, emailSignIn, signOut } from '../authentication/AuthenticationSlice';
import { paymentMethods } from '../checkout';
import { ToastReset } from '../toasts';
import { saveAddressForm } from './addresses';
import { addNewCreditCard, fetchPaymentCardDetails, removeCreditCard, savedCardsDetails } from './paymentInstruments';

const app = setUpSandboxApp();

const VISA = '4111111111111111';
const entered = (number: string): PaymentData => ({
  paymentMethod: {
    type: 'scheme',
    holderName: 'P. Raman',
    encryptedCardNumber: `test_${number}`,
    encryptedExpiryMonth: 'test_03',
    encryptedExpiryYear: 'test_2031',
    encryptedSecurityCode: 'test_737',
  },
});

const address = {
  firstName: 'Priya',
  lastName: 'Raman',
  addressOne: '218 Queen Street West',
  addressTwo: '',
  city: 'Toronto',
  state: 'ON',
  country: 'CA',
  zipcode: 'M6J 1H4',
  phone: '4165550134',
};
const notification = { setText: () => undefined, showNotification: () => undefined };

const add = (number = VISA) => store.dispatch(addNewCreditCard(entered(number)));
const remove = (id: string) => store.dispatch(removeCreditCard(id));
const shown = () => savedCardsDetails(store.getState());
const toasts = () => store.getState().app.toasts.map(({ text }) => text);

beforeEach(async () => {
  await app.reset();
  store.dispatch(ToastReset());
  await store.dispatch(checkSession());
  await store.dispatch(emailSignIn({ email: 'tier1@example.com', password: 'Sandbox1!' }));
});
afterEach(async () => {
  app.cutAfter(Infinity);
  await store.dispatch(signOut());
});

test('a new card is listed and can be used to pay until it is removed', async () => {
  expect(await add()).toBe(true);
  await waitUntil(() => shown().length === 1);
  expect(shown()[0]!.payment_card).toMatchObject({ card_type: 'visa', number_last_digits: '1111', holder: 'P. Raman' });
  expect(paymentMethods(store.getState()).storedPaymentMethods).toHaveLength(1);

  await remove(shown()[0]!.payment_instrument_id);
  expect(shown()).toEqual([]);
  expect(app.sandbox.world.savedCards).toEqual([]);
  expect(toasts()).toEqual([]);
});

test('shows a message for a refused card, and keeps its data out of store and logs', async () => {
  const logs = jest.spyOn(console, 'log');
  logs.mockClear();
  expect(await add('4000000000000069')).toBe(false);
  expect(toasts()).toEqual(['The credit card number entered is invalid. Please try again.']);
  expect(JSON.stringify([store.getState(), logs.mock.calls])).not.toMatch(/4000000000000069|test_737/);
});

test('shows a single message when several changes fail because the session has ended', async () => {
  await fetch(`${app.sandbox.url}/control/reset`, { method: 'POST' });
  await Promise.all([
    add(),
    remove('card-1'),
    store.dispatch(saveAddressForm(address, notification)),
    store.dispatch(saveAddressForm({ ...address, address_id: 'home' }, notification)),
    store.dispatch(deleteAccount()),
  ]);
  expect(toasts()).toEqual(['Your session has ended. Please sign in again.']);
});

test('detects that a card was added or removed even if the response is lost', async () => {
  await store.dispatch(fetchPaymentCardDetails());
  const network = globalThis.fetch;
  const loseAnswer = async (...request: Parameters<typeof network>) => {
    await network(...request);
    throw new TypeError('fetch failed');
  };
  const fetch = jest.spyOn(globalThis, 'fetch').mockImplementationOnce(loseAnswer);
  expect(await add()).toBe(true);
  expect(shown()).toHaveLength(1);
  fetch.mockImplementationOnce(loseAnswer);
  await remove(shown()[0]!.payment_instrument_id);
  fetch.mockRestore();
  expect(shown()).toEqual([]);
  expect(toasts()).toEqual([]);
});

test('keeps the listed cards when the connection is lost, and shows a message for each failed operation', async () => {
  await add();
  await waitUntil(() => shown().length === 1);
  app.cutAfter(0);
  await remove(shown()[0]!.payment_instrument_id);
  expect(await store.dispatch(fetchPaymentCardDetails())).toBe(false);
  expect(await add()).toBe(false);
  expect(shown()).toHaveLength(1);
  expect(toasts()).toEqual(['Error removing credit cards', 'Error fetching credit cards', 'An error has occurred']);
});
