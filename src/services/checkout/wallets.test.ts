import type { Basket } from '@/domain/basket';

import { billingAddressOf } from './applePaySheet';
import { buildMultipayAddress, multipayOrder, payPalOrder } from './walletSessions';

const basket: Basket = {
  basket_id: '1',
  currency: 'CAD',
  product_items: [
    {
      item_id: 'a',
      product_id: '10',
      product_name: 'Shirt',
      quantity: 2,
      price: 60,
      price_after_item_discount: 50,
      price_adjustments: [{ promotion_id: 'p', item_text: 'Summer', price: -10 }],
    },
    { item_id: 'b', product_id: '11', product_name: 'Scarf', quantity: 1, price: 20.55 },
  ],
  order_price_adjustments: [{ price: -6 }],
  product_sub_total: 70.55,
  shipping_items: [{ price: 9.95, price_adjustments: [{ price: -4 }] }],
  shipping_total: 5.95,
  tax_total: 9.69,
  order_total: 80.19,
};

test("Klarna's order lines add up to the order total in cents", () => {
  const address = buildMultipayAddress({ address: { firstName: 'Priya', state: 'ON' }, email: 'p@example.com' });
  const order = multipayOrder(basket, { billingAddress: address, shippingAddress: address });
  expect(order.orderLines.map(({ type, unitPrice, quantity }) => [type, unitPrice, quantity])).toEqual([
    ['physical', 3000, 2],
    ['physical', 2055, 1],
    ['discount', -1000, 1],
    ['discount', -600, 1],
    ['discount', -400, 1],
    ['shipping_fee', 995, 1],
    ['sales_tax', 969, 1],
  ]);
  expect(order.orderLines.reduce((sum, { totalAmount }) => sum + totalAmount, 0)).toBe(order.orderAmount);
});

test("subtracts gift cards from PayPal's total, and spreads gift cards and discounts over the unit prices", () => {
  const giftCard = { payment_instrument_id: 'g', payment_method_id: 'SMARTCLIXX', amount: 15 };
  const [order] = payPalOrder({ ...basket, payment_instruments: [giftCard] }).transactions;
  expect(order.amount).toMatchObject({ total: '65.19', details: { subtotal: '49.55' } });
  expect(order.itemList.items.map(({ price }) => price)).toEqual([18, 13.55]);
});

const contact = (state: string, ISOCountryCode: string) => ({
  name: { givenName: 'Priya', familyName: 'Raman' },
  postalAddress: { street: '218 Queen Street\nUnit 4', city: 'Here', state, postalCode: '1', ISOCountryCode },
});

test.each([
  ['Maryland', 'us', 'MD'],
  ['quebec', 'CA', 'QC'],
  ['Colombie-Britannique', 'CA', 'BC'],
  ['ON', 'ca', 'ON'],
])('converts the Apple Pay billing state "%s" to its code', (state, country, code) => {
  expect(billingAddressOf(contact(state, country), '')).toMatchObject({ state: code, addressTwo: 'Unit 4' });
});

test.each([
  ['Bayern', 'DE', 'CNPostalAddressCountryKey'],
  ['Bayern', 'CA', 'CNPostalAddressStateKey'],
  ['', 'US', 'CNPostalAddressStateKey'],
])('names the invalid field of the Apple Pay address: state "%s", country %s', (state, country, fieldName) => {
  expect(() => billingAddressOf(contact(state, country), '')).toThrow(expect.objectContaining({ fieldName }));
});
