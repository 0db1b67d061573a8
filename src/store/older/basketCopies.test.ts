/*
 * Feeds hand-built `takeBasket` actions through the whole root reducer and compares the order
 * total in the three slices that `followBasket` updates. Nothing is sent: a request is just a
 * name, and the order of the `asked` and `answered` actions stands for the timing of the network.
 */
import type { UnknownAction } from '@reduxjs/toolkit';

import type { Basket } from '@/domain/basket';

import { takeBasket } from '../cart/slice';
import { customerLeft } from '../customerLeft';
import { rootReducer } from '../rootReducer';

/**
 * The id is needed because `followBasket` skips baskets without one.
 */
const bag = (more: Partial<Basket> = {}): Basket => ({ basket_id: 'bag', currency: 'CAD', ...more });
/**
 * Only fills the argument of the action creators. No thunk is dispatched here, so it is never
 * called.
 */
const send = () => new Promise<Basket>(() => undefined);
const asked = (request: string) => takeBasket.pending(request, send);
const answered = (request: string, basket: Basket) => takeBasket.fulfilled(basket, request, send);

const after = (...actions: UnknownAction[]) =>
  actions.reduce<ReturnType<typeof rootReducer>>(rootReducer, rootReducer(undefined, { type: '' }));
const totals = ({ cart, orderSummary, orderSummaryNew }: ReturnType<typeof rootReducer>) => [
  cart.orderTotalAmount,
  orderSummary.orderSummary.orderTotal,
  orderSummaryNew.orderSummary.orderTotal,
];

it('ignores a response that arrives after the response to a newer request', () => {
  const steps = [asked('slow'), asked('quick'), answered('quick', bag({ order_total: 20 }))];
  expect(totals(after(...steps))).toEqual([20, 20, 20]);
  expect(totals(after(...steps, answered('slow', bag({ order_total: 10 }))))).toEqual([20, 20, 20]);
});

it('keeps the result of a change when a reading that started during the change returns the old bag', () => {
  const old = bag({ order_total: 10, last_modified: '2026-01-05T10:00:00.100Z' });
  const changed = bag({ order_total: 20, last_modified: '2026-01-05T10:00:00.200Z' });
  // In the second sequence, the response to the older request arrives last and still has to win.
  // The rule of the previous test would drop it, so the two bags also differ in `last_modified`,
  // by 100 ms.
  const steps = [asked('earlier'), answered('earlier', old), asked('change'), asked('reading')];
  expect(totals(after(...steps, answered('change', changed), answered('reading', old)))).toEqual([20, 20, 20]);
  expect(totals(after(...steps, answered('reading', old), answered('change', changed)))).toEqual([20, 20, 20]);
});

it('clears the totals on sign-out and ignores responses that arrive afterwards', () => {
  const steps = [asked('first'), answered('first', bag({ order_total: 20 })), asked('late'), customerLeft()];
  // `orderSummaryNew` goes back to a total of 0, the other two to no total.
  expect(totals(after(...steps, answered('late', bag({ order_total: 30 }))))).toEqual([undefined, undefined, 0]);
});

it('returns the same state if the bag has not changed', () => {
  const before = after(asked('bag'), answered('bag', bag({ order_total: 20 })));
  // `toBe` compares identity, so a copy with equal contents would fail.
  expect(rootReducer(before, { type: 'anything' })).toBe(before);
});

const giftCard = { payment_instrument_id: 'card', payment_method_id: 'SMARTCLIXX', amount: 25 };

// With the card, 59.99 - 25 = 34.99 remains. With an order total of 0, the product total of 80 is
// used.
it.each<[string, Partial<Basket>, object]>([
  [
    'with a gift card',
    { order_total: 59.99, payment_instruments: [giftCard] },
    { giftCardsAmount: '25.00', orderTotal: 34.99, orderRemainingBalance: '34.99' },
  ],
  [
    'without payments or delivery',
    { order_total: 0, product_total: 80 },
    { giftCardsAmount: undefined, orderTotal: 80, shippingAmountBeforeDiscount: 0, shippingAddress: { country: '' } },
  ],
])('calculates the remaining amount %s', (_case, basket, summary) => {
  expect(after(asked('bag'), answered('bag', bag(basket))).orderSummaryNew.orderSummary).toMatchObject(summary);
});
