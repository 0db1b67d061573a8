import { ACTIONS } from '@/constants/actions';
import type { PastOrder } from '@/domain/order';
import { describeFailure } from '@/runtime/failures';
import { LogService } from '@/runtime/LogService';
import { HttpStatusCode } from '@/services/http/faults';
import { OrderHistoryService } from '@/services/orderHistory/OrderHistoryService';
import { isPurchase, ORDERS_PER_PAGE } from '@/services/orderHistory/orders';
import { checkTransactionType, type TransactionType } from '@/utilities/orders';

import type { AppThunk } from '..';
import type { OrderHistoryState } from '../orderHistory';
import { sameCustomer } from '../profile/currentCustomer';
import { STATUS } from '../status';
import { addToastI18n } from '../toasts';
import { makeActionCreator } from './actionCreator';
import type { Cases } from './cases';

type ReadOrder = PastOrder & { transactionType: TransactionType };

/** Resets the paging: the next request reads the first page, and the response of a pending request is ignored. */
const fromTheStart = { nextStart: 0, requests: {}, status: STATUS.DEFAULT };

export const orderHistoryCases: Cases<OrderHistoryState> = {
  [ACTIONS.RECEIVE_ORDER_HISTORY]: (state, { orderHistory }) => ({
    ...state,
    ...fromTheStart,
    orderHistory: orderHistory ?? [],
  }),
  [ACTIONS.RECEIVE_ORDER_TOTAL_LENGTH]: (state, { orderTotalLength }) => ({ ...state, orderTotalLength }),
  [ACTIONS.SET_ACTIVE_ORDER]: (state, { order }) => ({ ...state, activeOrder: order }),
  [ACTIONS.CLEAR_ORDER_HISTORY]: (state) => ({ ...state, ...fromTheStart, orderHistory: [], orderTotalLength: 0 }),
};

export const receiveOrderHistory = makeActionCreator<[orderHistory?: ReadOrder[]]>(
  ACTIONS.RECEIVE_ORDER_HISTORY,
  'orderHistory',
);
export const receiveOrderTotalLength = makeActionCreator<[orderTotalLength: number]>(
  ACTIONS.RECEIVE_ORDER_TOTAL_LENGTH,
  'orderTotalLength',
);
export const setActiveOrder = makeActionCreator<[order: PastOrder]>(ACTIONS.SET_ACTIVE_ORDER, 'order');
export const clearOrderHistory = makeActionCreator(ACTIONS.CLEAR_ORDER_HISTORY);

const SCOPE = 'OrderHistoryAction';

/** Reads a part of the order history and replaces the stored orders with it. Never rejects. */
export const fetchOrderHistory =
  (start = 0, count = ORDERS_PER_PAGE): AppThunk<ReturnType<typeof OrderHistoryService.getOrderHistory>> =>
  async (dispatch, getState) => {
    const isWanted = sameCustomer(getState);
    const answer = await OrderHistoryService.getOrderHistory(start, count);
    if (!isWanted()) return answer;
    if (answer instanceof Error || answer.status !== HttpStatusCode.Ok) {
      dispatch(addToastI18n(SCOPE, 'handleNetworkResponse', answer));
      return answer;
    }
    try {
      const { c_orders: orders = [], c_count: total = 0 } = answer.data;
      const kept = orders.filter(isPurchase);
      dispatch(receiveOrderHistory(kept.map((order) => ({ ...order, transactionType: checkTransactionType(order) }))));
      dispatch(receiveOrderTotalLength(total));
    } catch (error) {
      LogService.error(`${SCOPE}.fetchOrderHistory`, 'Error fetching order history from the server', error);
      dispatch(addToastI18n(SCOPE, 'fetchOrderHistory', describeFailure(error).message));
    }
    return answer;
  };
