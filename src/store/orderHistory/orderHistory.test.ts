import '@/app/wire';

import { addPaymentInstrument, createOrder, setOrderPaymentInstrument } from '@/services/checkout/orders';
import { isPurchase } from '@/services/orderHistory/orders';
import { setUpSandboxApp } from '@/services/testing/sandboxApp';

import { store } from '..';
import { checkSession, emailSignIn } from '../authentication/AuthenticationSlice';
import { customerLeft } from '../customerLeft';
import { stageReached } from '../orderStage';
import { setCustomerId } from '../profile';
import { fillBag } from '../testing/orders';
import { ToastReset } from '../toasts';
import { clearOrderHistory, expireOrderHistory, fetchOrderHistory, selectHasMoreOrders } from '.';

const app = setUpSandboxApp();

const slot = () => store.getState().orderHistory;
const numbers = () => slot().orderHistory.map(({ order_no }) => order_no);
const load = () => store.dispatch(fetchOrderHistory());
const starts = () =>
  app.sentTo('PaginatedOrders').map(({ path }) => new URLSearchParams(path.split('?')[1]).get('start'));

async function enterAs(email: string) {
  const { list, shopperSessions } = app.sandbox.world.customers;
  const customer = list.find((one) => one.email === email)!;
  await app.enterShop();
  shopperSessions.set('guest', { ...shopperSessions.get('guest')!, customerId: customer.id, customer });
}

beforeEach(async () => {
  await app.reset();
  store.dispatch(customerLeft());
  store.dispatch(ToastReset());
  await enterAs('tier2@example.com');
});

it('loads each page once and leaves out failed orders', async () => {
  await Promise.all([load(), load()]);
  expect(numbers()).toHaveLength(9);
  await load();
  await load();
  await load();
  expect(starts()).toEqual(['0', '10', '20']);
  expect(new Set(numbers()).size).toBe(slot().orderTotalLength - 1);
  expect(selectHasMoreOrders(store.getState())).toBe(false);
});

it('shows customers, but not guests, a toast when a page fails, and loads the same page at the next attempt', async () => {
  await load();
  app.cutAfter(0);
  await load();
  expect([slot().status, store.getState().app.toasts.length]).toEqual(['ERROR', 0]);
  store.dispatch(setCustomerId('customer'));
  await load();
  expect([slot().status, store.getState().app.toasts.length]).toEqual(['ERROR', 1]);
  app.cutAfter(Infinity);
  await load();
  expect(starts()).toEqual(['0', '10']);
  expect(numbers().length).toBeGreaterThan(15);
});

it("keeps an expired list without a message if it can't be replaced", async () => {
  await load();
  store.dispatch(setCustomerId('customer'));
  store.dispatch(expireOrderHistory());
  app.cutAfter(0);
  await load();
  expect([numbers().length, slot().status, store.getState().app.toasts]).toEqual([9, 'ERROR', []]);
  app.cutAfter(Infinity);
});

it('lists each order once when a new order has shifted the pages', async () => {
  await load();
  const { pastOrders } = app.sandbox.world;
  pastOrders.unshift({ ...pastOrders.find(({ email }) => email === 'tier2@example.com')!, number: '7649999' });
  await load();
  expect(new Set(numbers()).size).toBe(numbers().length);
});

it('continues with the next page when a page contains only failed orders', async () => {
  const { pastOrders } = app.sandbox.world;
  for (const order of pastOrders.filter(({ email }) => email === 'tier2@example.com').slice(0, 10))
    order.state = 'failed';
  await load();
  expect(numbers()).toHaveLength(10);
});

it.each([
  ['created', 'paid', true],
  ['created', 'not_paid', false],
  // The payment status may be missing in the history.
  ['created', undefined, true],
  // Customer service can cancel an order before its payment is captured.
  ['cancelled', 'not_paid', true],
])('an order with status %s and payment status %s counts as a purchase: %s', (status, payment_status, expected) => {
  expect(isPurchase({ order_no: '7650001', status, payment_status })).toBe(expected);
});

it.each([
  ['the customer starts to pay', () => stageReached('paying')],
  ['the list is cleared', clearOrderHistory],
])('loads the orders again after %s', async (_, change) => {
  await store.dispatch(checkSession());
  await store.dispatch(emailSignIn({ email: 'tier1@example.com', password: 'Sandbox1!' }));
  await fillBag(app);
  const { basket_id } = store.getState().cartNew.basket;
  const card = { payment_method_id: 'SMARTCLIXX', c_sxPin: '1234' };
  await addPaymentInstrument(basket_id, { ...card, gift_certificate_code: '6006491000000000500' });
  const { order_no } = await createOrder(basket_id);
  await load();
  expect(numbers()).not.toContain(order_no);
  await setOrderPaymentInstrument(order_no, { ...card, c_giftCardNumber: '6006491000000000500' });
  store.dispatch(change());
  await load();
  expect(numbers()[0]).toBe(order_no);
});

it('ignores a page that arrives after the customer has signed out', async () => {
  const reading = load();
  store.dispatch(customerLeft());
  await reading;
  expect(slot()).toMatchObject({ orderHistory: [], orderTotalLength: 0, status: 'DEFAULT' });
});
