/*
 * Fills a basket in the real store, runs the thunks that prepare Klarna and PayPal payments, and
 * checks both the wallet state and the requests that reached the sandbox. This covers refusals,
 * which must happen before a request is sent, and the choice of addresses.
 */
import '@/app/wire';

import type { Basket } from '@/domain/basket';
import type { PersonalInfo } from '@/domain/customer';
import { setUpSandboxApp } from '@/services/testing/sandboxApp';
import { store } from '@/store';

import { takeBasket, takeProducts } from '../cart/slice';
import { setSelectedBopisStore, setShippingAddress } from '../checkout/choices';
import { setPersonalInfo } from '../profile';
import { CheckoutPaymentActions as payments } from '.';

const app = setUpSandboxApp();
const cart = () => store.getState().cart;

/**
 * Puts one product and a basket with one line for it into the store. The line's `product_id` must
 * equal the product's id '10', so that product fields such as `c_isGiftCard` apply to the line.
 * `more` is spread last and can therefore override the totals.
 */
async function fillBag(total: number, more: Partial<Basket> = {}, product: object = {}) {
  const line = { item_id: '1', product_id: '10', product_name: 'Coat', quantity: 1, price: total };
  const totals = { order_total: total, product_sub_total: total };
  await store.dispatch(takeProducts(async () => [{ id: '10', ...product }]));
  await store.dispatch(
    takeBasket(async () => ({ basket_id: '1', currency: 'CAD', product_items: [line], ...totals, ...more })),
  );
}
const giftCard = { payment_instruments: [{ payment_instrument_id: 'g', payment_method_id: 'SMARTCLIXX', amount: 25 }] };

beforeEach(async () => {
  await app.reset();
  store.dispatch(setPersonalInfo({ email: 'ann@example.com' } as PersonalInfo));
});

// The limits themselves are allowed: 35 and 1500 pass, while 34.99 and 1500.01 are refused. The
// last row is the plain basket of 100, which shows that the two rows before it fail because of the
// gift cards and not the amount.
test.each([
  [34.99, {}, {}, 'amountTooLow'],
  [35, {}, {}, null],
  [1500.01, {}, {}, 'amountTooHigh'],
  [1500, {}, {}, null],
  [100, {}, { c_isGiftCard: true }, 'orderContainsGiftCard'],
  [100, giftCard, {}, 'orderAppliesGiftCard'],
  [100, {}, {}, null],
])(
  'requesting a Klarna session for %d dollars, with basket fields %j and product fields %j, sets the error to %s',
  async (total, more, product, error) => {
    await fillBag(total, more, product);
    await store.dispatch(payments.createMultiPaymentSession());
    expect(cart().multipay).toMatchObject({ error, clientToken: error ? null : expect.any(String) });
    // A refused order must not reach Klarna, so the number of requests is checked as well as the
    // error.
    expect(app.sentTo('klarnaSessionCreate')).toHaveLength(error ? 0 : 1);
  },
);

test("sends Klarna the address of the pick-up store for delivery, and the customer's address for billing", async () => {
  await fillBag(100);
  store.dispatch(setShippingAddress({ city: 'Toronto' }));
  const shippingAddress = { city: 'Montréal' };
  const place = { storeName: '', customerPostalCode: '', shippingMethodId: 'pickUpInStore' } as const;
  // The store id makes the thunk use the store's address for delivery. The address set above
  // remains the billing address.
  store.dispatch(setSelectedBopisStore({ storeId: '7', shippingAddress, ...place }));
  await store.dispatch(payments.createMultiPaymentSession());
  expect(cart().multipay.request).toMatchObject({
    billing_address: { city: 'Toronto' },
    shipping_address: { city: 'Montréal' },
  });
});

// The gift card of 25 exceeds the total of 20, so nothing is left to pay.
test('sends no request to PayPal and shows a toast when gift cards cover the whole amount', async () => {
  await fillBag(20, giftCard);
  await store.dispatch(payments.createPayPalSession());
  expect(app.requests).toEqual([]);
  // The toast shows the message of the thrown error unchanged.
  expect(store.getState().app.toasts.at(-1)?.text).toBe('PayPal: Order amount must be greater than 0');
  expect(cart().paypal).toMatchObject({ paymentId: null, approvalUrl: null });
});
