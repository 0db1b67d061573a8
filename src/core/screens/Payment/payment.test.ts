import type { Basket } from '@/domain/basket';
import { type RootState, store } from '@/store';
import { paymentPageOf } from '@/store/checkout/payments';

import { componentRequest } from './componentRequest';
import { klarnaBlockReason } from './klarnaBlockReason';

function withBasket(basket: Partial<Basket>, methods?: object): RootState {
  const state = store.getState();
  const instrument = { payment_instrument_id: '1', c_adyenPaymentMethods: JSON.stringify(methods) };
  return {
    ...state,
    cartNew: { ...state.cartNew, basket: { basket_id: '1', currency: 'CAD', ...basket } },
    userProfile: { ...state.userProfile, paymentInstruments: methods ? [instrument] : [] },
  };
}

const paidByGiftCard = (amount: number) => [
  { payment_instrument_id: 'g', payment_method_id: 'SMARTCLIXX', amount, c_giftCardNumber: '1' },
];

test.each([
  ['accepts the smallest amount', 35, 0, undefined],
  ['refuses less than the smallest amount', 34.99, 0, 'klarnaError'],
  ['accepts the largest amount', 1500, 0, undefined],
  ['refuses more than the largest amount', 1500.01, 0, 'klarnaError'],
  ['refuses a gift card that covers some of the products', 100, 25, 'giftCardError'],
  ['refuses a gift card that covers the products and some of the taxes', 100, 105, 'giftCardError'],
  ['accepts a gift card that covers exactly the products', 100, 100, undefined],
])('the check for Klarna %s', (_what, goods, giftCard, reason) => {
  const state = withBasket({
    c_merchandizeTotalGrossPrice: goods,
    order_total: goods + 15,
    payment_instruments: giftCard ? paidByGiftCard(giftCard) : [],
  });
  expect(klarnaBlockReason(state)).toBe(reason && `checkout.errors.${reason}`);
});

test.each([
  [0.29, 0, 29],
  [0.125, 0, 13],
  [1.005, 0, 100],
  [64.1, 0, 6410],
  [64.1, 25, 3910],
])('for a total of $%d and a gift card of $%d, requests a payment of %d cents', (order_total, giftCard, value) => {
  const basket = { order_total, payment_instruments: paidByGiftCard(giftCard) };
  const { configuration } = componentRequest(withBasket(basket), 'CREDIT_CARD');
  expect(configuration.amount).toEqual({ currency: 'CAD', value });
});

test.each([
  '',
  'null',
  '{}',
  '{"paymentMethods":null}',
  '{"paymentMethods":[]}',
  '{"paymentMethods":[{}]}',
  '[null]',
  '{',
])('every payment method stays available when the shop sends %j as the list of methods', (c_adyenPaymentMethods) => {
  const { userProfile } = store.getState();
  const paymentInstruments = [{ payment_instrument_id: '1', c_adyenPaymentMethods }];
  const state = { ...withBasket({ order_total: 10 }), userProfile: { ...userProfile, paymentInstruments } };
  for (const method of ['CREDIT_CARD', 'PayPal', 'CHASE_APPLE_PAY', 'KLARNA_PAYMENTS'] as const) {
    expect(componentRequest(state, method).methods.paymentMethods).toHaveLength(1);
  }
});

test.each([undefined, '', 'null', '{', '{"fullResponse":null}'])(
  'a card payment with the payment data %j needs no payment page',
  (c_adyenPaymentData) => {
    const payment = { payment_instrument_id: '1', payment_method_id: 'CREDIT_CARD', amount: 1, c_adyenPaymentData };
    expect(paymentPageOf({ order_no: '1', status: 'new', payment_instruments: [payment] })).toBeUndefined();
  },
);

test('shows saved cards as a list, and passes only the data of the chosen payment method', () => {
  const cards = { type: 'scheme', name: 'Cards', brands: ['visa'] };
  const paypal = { type: 'paypal', name: 'PayPal' };
  const saved = { type: 'scheme', id: '7' };
  const state = withBasket({ order_total: 10 }, { paymentMethods: [cards, paypal], storedPaymentMethods: [saved] });
  expect(componentRequest(state, 'CREDIT_CARD')).toMatchObject({
    component: 'dropin',
    configuration: { card: { supported: ['visa'] } },
    methods: { paymentMethods: [cards], storedPaymentMethods: [saved] },
  });
  expect(componentRequest(state, 'PayPal')).toMatchObject({
    component: 'paypal',
    methods: { paymentMethods: [paypal] },
  });
});
