import '@/app/wire';

import { initializeAppConfig } from '@/config/remoteConfig';
import { getAllKeys } from '@/platform/keyValueStore';
import { encryptTypedCard } from '@/services/checkout/cardEncryption';
import { createOrder, setOrderPaymentInstrument } from '@/services/checkout/orders';
import { setUpSandboxApp, waitUntil } from '@/services/testing/sandboxApp';
import { store } from '@/store';

import { checkSession, emailSignIn, signOut } from '../authentication/AuthenticationSlice';
import { cartBadge, getAllInfoForBasket } from '../cart';
import { applyGiftCardBalance, clearOrderState, selectPlacedOrder } from '../checkout';
import { setShippingAddress } from '../checkout/choices';
import { setCreditCardForm } from '../profile';
import { addNewCreditCard } from '../profile/paymentInstruments';
import { fillBag, readSettledBag, standingOrders } from '../testing/orders';
import { CheckoutPaymentActions as purchases } from '.';

const app = setUpSandboxApp();
const state = () => store.getState();
const world = () => app.sandbox.world;
const lastToast = () => state().app.toasts.at(-1)?.text;

interface Refusal {
  /** Matches method and path of the request. */
  request: RegExp;
  /** Number of matching requests that succeed first. */
  after?: number;
  /** The shop handles the request, but its response is lost. */
  isHandled?: boolean;
  /** There is no network after this request. */
  isLast?: boolean;
}
/** The next request that fails. Reset after the failure. */
let refusal: Refusal | undefined;

beforeAll(async () => {
  const network = globalThis.fetch;
  globalThis.fetch = async (input, init) => {
    const request = new Request(input, init);
    if (!refusal?.request.test(`${request.method} ${new URL(request.url).pathname}`)) return network(request);
    if (refusal.after) {
      refusal.after -= 1;
      return network(request);
    }
    const { isHandled, isLast } = refusal;
    refusal = undefined;
    if (!isHandled && !isLast) return new Response('{}', { status: 400 });
    if (isHandled) await network(request);
    if (isLast) app.cutAfter(0);
    throw new TypeError('fetch failed');
  };
  await initializeAppConfig();
});

beforeEach(async () => {
  refusal = undefined;
  await app.reset();
  await store.dispatch(checkSession());
  await store.dispatch(emailSignIn({ email: 'tier1@example.com', password: 'Sandbox1!' }));
  store.dispatch(
    setShippingAddress({
      ...{ firstName: 'Ann', lastName: 'Lee', addressOne: '1 King St', city: 'Toronto' },
      ...{ state: 'ON', country: 'CA', zipcode: 'M5H 1A1', phone: '4165550100' },
    }),
  );
});
afterEach(async () => {
  refusal = undefined;
  await store.dispatch(signOut());
});

const typeCard = async (number = '4111111111111111') => {
  const encrypted = await encryptTypedCard({ number, expiryMonth: '03', expiryYear: '2030' });
  const paymentMethod = { type: 'scheme', holderName: 'Ann Lee', ...encrypted };
  store.dispatch(
    setCreditCardForm({ userName: 'Ann Lee', lastDigits: '1111', month: '03', year: '2030', data: { paymentMethod } }),
  );
};
const payWithCard = () =>
  store.dispatch(purchases.creditCardPurchase('737', true, { paymentType: 'Credit Card', lines: [], contents: [] }));

const applePay = (country = 'CA') => ({
  details: {
    billingContact: {
      name: { givenName: 'Ann', familyName: 'Lee' },
      postalAddress: {
        street: '1 King St',
        city: 'Toronto',
        state: 'Ontario',
        postalCode: 'M5H 1A1',
        ISOCountryCode: country,
      },
    },
  },
  complete: jest.fn(),
});

/** For each payment method: the preparations and the purchase. */
const PURCHASES: Record<string, () => Promise<unknown>> = {
  'a card': async () => {
    await typeCard();
    await payWithCard();
  },
  'a gift card': async () => {
    await store.dispatch(applyGiftCardBalance({ cardNumber: '6006491000000000500', pin: '1234' }));
    await store.dispatch(purchases.giftCardPurchase());
  },
  Klarna: async () => {
    await store.dispatch(purchases.createMultiPaymentSession());
    await store.dispatch(purchases.multipayPurchase('agreed'));
  },
  'PayPal and a gift card': async () => {
    await store.dispatch(applyGiftCardBalance({ cardNumber: '6006491000000000025', pin: '1234' }));
    await store.dispatch(purchases.createPayPalSession());
    const page = await (await fetch(state().cart.paypal.approvalUrl!)).text();
    const [, token, payerId] = /token=([\w-]+)&#38;PayerID=(\w+)/.exec(page)!;
    store.dispatch(purchases.paypalAuthorized({ token: token!, payerId: payerId! }));
    await store.dispatch(purchases.payPalPurchase());
  },
  'Apple Pay': async () => {
    await store.dispatch(purchases.createApplePaySession());
    store.dispatch(purchases.applePayAuthorized({ authorized: { token: 'encrypted' } }));
    await store.dispatch(purchases.applePayPurchase(applePay()));
  },
};

const OFFER = 'the payment for the basket';
const STEPS: Record<string, Refusal> = {
  'the billing address': { request: /^PUT .*\/billing_address/ },
  'the name of the customer': { request: /^PUT .*\/customer$/ },
  [OFFER]: { request: /^POST .*baskets\/[^/]+\/payment_instruments/ },
  'the order': { request: /^POST .*\/orders$/ },
  'the order (the shop creates it, but the response is lost)': { request: /^POST .*\/orders$/, isHandled: true },
  'the brand': { request: /^PATCH .*\/orders\/\d+$/ },
  'the charge': { request: /^POST .*\/orders\/\d+\/payment_instruments/ },
};

const PROBLEM = /^We are sorry there was a problem processing your payment/;

describe.each(Object.entries(PURCHASES))('paying with %s', (name, purchase) => {
  const hasGiftCard = name.includes('gift card');
  const steps = Object.entries(STEPS).filter(([step]) => name !== 'a gift card' || step !== OFFER);

  test.each(steps)('leaves no order and keeps the bag when this request fails: %s', async (step, request) => {
    const sku = await fillBag(app);
    refusal = { ...request, after: hasGiftCard && step === OFFER ? 1 : 0 };
    await purchase();
    expect(refusal).toBeUndefined();
    // If the response is lost, the result is unknown until the shop lists the order.
    if (!request.isHandled) expect(lastToast()).toMatch(name.startsWith('PayPal') ? 'Paypal Error' : PROBLEM);
    expect(state().checkoutSlice).toMatchObject({ stage: request.isHandled ? 'unknown' : 'none', error: null });
    await readSettledBag();
    expect(standingOrders(app)).toEqual([]);
    expect(state().cartNew.basket.product_items).toMatchObject([{ product_id: sku, quantity: 1 }]);
    expect(world().giftCards.map(({ balance }) => balance)).toEqual([2500, 10000, 50000, 0]);
  });

  test.each([
    ['creates and reports one order, and sends no unencrypted card data', undefined],
    ['confirms a paid order even if reading the order fails', { request: /^GET .*\/orders\/\d+$/ }],
  ])('%s', async (_what, request) => {
    const start = Date.now();
    await fillBag(app);
    const total = Math.round(state().cartNew.basket.order_total! * 100);
    refusal = request;
    await purchase();
    expect(refusal).toBeUndefined();
    expect(standingOrders(app)).toEqual([{ status: 'new', total, paid: total }]);
    const { number } = world().orders.at(-1)!;
    expect(selectPlacedOrder(state())?.order_no).toBe(number);
    expect(state().cart.successfulOrderConfirmation.order_no).toBe(number);
    expect((await getAllKeys()).filter((key) => key.includes('orderInProgress'))).toEqual([]);

    const reported = () =>
      world().records.filter((one) => one.kind === 'analytics' && one.name === 'purchase' && Number(one.time) >= start);
    await waitUntil(() => reported().length > 0);
    expect(reported()).toMatchObject([{ params: { transaction_id: number } }]);
    const sent = app.requests.map(({ body }) => body).join('\n');
    expect(sent).not.toMatch(/(?<!test_)(4111 ?1111|\b737\b)/);
    store.dispatch(clearOrderState());
    await waitUntil(() => cartBadge(state()) === 0);
  });
});

test('creates only one order when the customer presses twice to pay with a saved card', async () => {
  await typeCard();
  const { data } = state().userProfile.creditCardForm!;
  await store.dispatch(addNewCreditCard(data));
  const [saved] = world().savedCards;
  await fillBag(app);
  const press = () =>
    store.dispatch(purchases.creditCardPurchase('737', false, { lines: [], contents: [] }, saved!.id));
  await Promise.all([press(), press()]);
  expect(standingOrders(app)).toHaveLength(1);
  expect(world().orders).toHaveLength(1);
});

test.each([
  ['Klarna', purchases.createMultiPaymentSession, () => purchases.multipayPurchase('agreed')],
  ['PayPal', purchases.createPayPalSession, purchases.payPalPurchase],
  ['Apple Pay', purchases.createApplePaySession, () => purchases.applePayPurchase(applePay())],
])('%s charges nothing if the bag has changed since the payment session was created', async (_name, ask, purchase) => {
  await fillBag(app);
  await store.dispatch(ask());
  world().baskets.at(-1)!.lines[0]!.quantity += 1;
  await store.dispatch(getAllInfoForBasket());
  await store.dispatch(purchase());
  expect(lastToast()).toMatch(/^Your bag has changed, and nothing was charged/);
  expect(world().orders).toEqual([]);
});

test('does not use an Apple Pay authorisation after the bag has changed', async () => {
  await fillBag(app);
  await store.dispatch(purchases.createApplePaySession());
  store.dispatch(purchases.applePayAuthorized({ authorized: { token: 'encrypted' } }));
  world().baskets.at(-1)!.lines[0]!.quantity += 1;
  await store.dispatch(getAllInfoForBasket());
  await store.dispatch(purchases.createApplePaySession());
  await store.dispatch(purchases.applePayPurchase(applePay()));
  expect(world().orders).toEqual([]);
});

test('shows the message for the error code of a refused card', async () => {
  await fillBag(app);
  await typeCard('4000000000000002');
  await payWithCard();
  expect(lastToast()).toMatch(/^Your request has been declined by the card issuing bank/);
  expect(standingOrders(app)).toEqual([]);
});

test('fetchCompleteOrderConfirmation confirms a paid order and cancels an unpaid one', async () => {
  const order = async () => {
    await store.dispatch(applyGiftCardBalance({ cardNumber: '6006491000000000500', pin: '1234' }));
    const { order_no, payment_instruments } = await createOrder(state().cartNew.basket.basket_id);
    return { order_no, giftCard: payment_instruments![0]! };
  };
  const sku = await fillBag(app);
  const unpaid = await order();
  await store.dispatch(purchases.fetchCompleteOrderConfirmation(unpaid.order_no));
  expect(lastToast()).toMatch(PROBLEM);
  expect(standingOrders(app)).toEqual([]);
  expect(state().cartNew.basket.product_items).toMatchObject([{ product_id: sku }]);

  const paid = await order();
  await setOrderPaymentInstrument(paid.order_no, paid.giftCard);
  await store.dispatch(purchases.fetchCompleteOrderConfirmation(paid.order_no));
  expect(selectPlacedOrder(state())?.order_no).toBe(paid.order_no);
});

test('closes the Apple Pay sheet with the result of the purchase', async () => {
  await fillBag(app);
  const abroad = applePay('DE');
  await store.dispatch(purchases.applePayPurchase(abroad));
  const wrongField = expect.objectContaining({ fieldName: 'CNPostalAddressCountryKey' });
  expect(abroad.complete.mock.calls).toEqual([['fail', wrongField]]);

  // The customer hasn't authorised the payment.
  const refused = applePay();
  await store.dispatch(purchases.applePayPurchase(refused));
  expect(refused.complete.mock.calls).toEqual([['fail']]);
  expect(world().orders).toEqual([]);

  store.dispatch(purchases.applePayAuthorized({ authorized: { token: 'encrypted' } }));
  const accepted = applePay();
  await store.dispatch(purchases.applePayPurchase(accepted));
  expect(accepted.complete.mock.calls).toEqual([['success']]);
});

test.each([
  ['paid', true, 'success'],
  ['not paid', false, 'fail'],
])('keeps the Apple Pay sheet open until the outcome of the order is known: %s', async (_end, isHandled, result) => {
  await fillBag(app);
  await store.dispatch(purchases.createApplePaySession());
  store.dispatch(purchases.applePayAuthorized({ authorized: { token: 'encrypted' } }));
  refusal = { ...STEPS['the charge']!, isHandled, isLast: true };
  const toasts = state().app.toasts.length;
  const sheet = applePay();
  await store.dispatch(purchases.applePayPurchase(sheet));
  expect(state().checkoutSlice.stage).toBe('unknown');
  expect(sheet.complete).not.toHaveBeenCalled();
  expect(state().app.toasts).toHaveLength(toasts);

  app.cutAfter(Infinity);
  await store.dispatch(getAllInfoForBasket());
  expect(sheet.complete.mock.calls).toEqual([[result]]);
});
