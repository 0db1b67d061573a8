/*
 * Runs sequences of older actions through `choicesReducer` alone, without a store, and checks
 * values that the reducer derives itself: the delivery method, the badge and the total.
 */
import { ACTIONS } from '@/constants/actions';

import { choicesReducer } from '../checkout/choices';

/**
 * An unknown action type makes the reducer return its initial state.
 */
const empty = choicesReducer(undefined, { type: '' });
const after = (...actions: { type: string; [field: string]: unknown }[]) => actions.reduce(choicesReducer, empty);

const offer = (...ids: string[]) => ({
  type: ACTIONS.RECEIVE_SHIPPING_METHODS,
  shippingMethods: ids.map((id) => ({ id, name: id })),
});

// A method that is already selected wins, even if the offer doesn't contain it. Otherwise the
// first offered one is selected.
it.each([
  { chosen: null, offered: ['express', 'standard'], then: 'express', listed: 2 },
  { chosen: 'standard', offered: ['express'], then: 'standard', listed: 1 },
  { chosen: 'standard', offered: [], then: 'standard', listed: 0 },
  // Without a selected or offered method, the slice stays unchanged.
  { chosen: null, offered: [], then: null, listed: 0 },
])(
  'selects $then if the selected method was $chosen and the shop offers $offered',
  ({ chosen, offered, then, listed }) => {
    const state = after({ type: ACTIONS.SET_SHIPPING_METHOD, shippingMethodId: chosen }, offer(...offered));
    expect(state.selectedShippingMethod.shippingMethodId).toBe(then);
    expect(state.shippingMethods).toHaveLength(listed);
  },
);

it('updates the badge when the quantity of a line changes', () => {
  const lines = {
    type: ACTIONS.RECEIVE_CART_ITEMS,
    payload: { cartItems: [{ quantity: 1 }, { quantity: 3 }], cartInfo: {}, isOneClick: false },
  };
  const fewer = (payload: number) => ({ type: ACTIONS.DECREMENT_CART_ITEM, payload });
  // The badge starts at 1 + 3 = 4. The first line can't go below 1 and index 2 has no line, so
  // only the second action counts: 3 becomes 2, and the badge 3.
  const state = after(lines, fewer(0), fewer(1), fewer(2));
  expect(state.cartItems).toEqual([{ quantity: 1 }, { quantity: 2 }]);
  expect(state.cartBadge).toBe(3);
});

it('uses the subtotal as the total when the shop returns no total', () => {
  const totals = { items: [], orderTotal: 0, subtotal: 40, shippingAmount: 0, isOneClick: false };
  const { cartInfo, orderTotalAmount } = after({ type: ACTIONS.RECEIVE_ORDER_SUMMARY, payload: totals });
  // `cartInfo` keeps the received 0. Only the slice's own field falls back to 40.
  expect(cartInfo).toMatchObject({ orderTotalAmount: 0, couponsOnProfile: [] });
  expect(orderTotalAmount).toBe(40);
});
