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
 * Copies the totals to three older slices whenever `cartNew` has a new basket. Responses can't update these slices
 * directly, because only `cartNew` ignores stale responses. Skips baskets without an id, such as the ordered bag that
 * the confirmation shows.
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
