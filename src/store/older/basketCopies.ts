import { ACTIONS } from '@/constants/actions';
import { orderSummaryMapper } from '@/services/cart/mappers';

import type { cartReducer } from '../cart/slice';
import { choicesReducer } from '../checkout/choices';
import { orderSummaryReducer } from './orderSummary';
import { orderSummaryNewReducer, updateOrderSummary } from './orderSummaryNew';

interface Slots {
  cartNew: ReturnType<typeof cartReducer>;
  cart: ReturnType<typeof choicesReducer>;
  orderSummary: ReturnType<typeof orderSummaryReducer>;
  orderSummaryNew: ReturnType<typeof orderSummaryNewReducer>;
}

/**
 * Updates the totals in three older slices whenever `cartNew` has a new basket. They aren't updated by the responses
 * themselves, because `cartNew` ignores stale ones. After an order, the totals of the ordered bag stay: the new basket
 * has no id yet.
 */
export function followBasket<State extends Slots>(before: Partial<Slots> | undefined, state: State): State {
  const { basket } = state.cartNew;
  if (basket === before?.cartNew?.basket || !basket.basket_id) return state;
  const received = { type: ACTIONS.RECEIVE_ORDER_SUMMARY, payload: orderSummaryMapper({ basket }) };
  return {
    ...state,
    cart: choicesReducer(state.cart, received),
    orderSummary: orderSummaryReducer(state.orderSummary, received),
    orderSummaryNew: orderSummaryNewReducer(state.orderSummaryNew, updateOrderSummary({ basket })),
  };
}
