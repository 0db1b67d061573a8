import { ACTIONS } from '@/constants/actions';
import type { MappedOrderSummary } from '@/services/cart/mappers';

import { createOlderReducer } from './cases';

interface OrderSummaryState {
  isFetching: boolean;
  /** Empty until the first basket has been received. */
  orderSummary: Partial<MappedOrderSummary>;
  duplicateOrder: string;
}

export const orderSummaryReducer = createOlderReducer<OrderSummaryState>(
  { isFetching: false, orderSummary: {}, duplicateOrder: '' },
  {
    [ACTIONS.REQUEST_ORDER_SUMMARY]: (state) => ({ ...state, isFetching: true, duplicateOrder: '' }),
    [ACTIONS.RECEIVE_ORDER_SUMMARY]: (_, { payload }) => ({
      isFetching: false,
      orderSummary: payload,
      duplicateOrder: '',
    }),
  },
);
