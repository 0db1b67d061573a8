import { createAsyncThunk, createSlice, type PayloadAction, type Reducer } from '@reduxjs/toolkit';

import type { PastOrder } from '@/domain/order';
import { getOrders, isPurchase, ORDERS_PER_PAGE } from '@/services/orderHistory/orders';

import type { RootState, ThunkTypes } from '..';
import { customerLeft } from '../customerLeft';
import { applyCase } from '../older/cases';
import { orderHistoryCases } from '../older/orderHistory';
import { stageReached } from '../orderStage';
import { handleResponses, hasPendingRequest, isNewestRequest, withErrorToast, type WithRequests } from '../requests';
import { STATUS, type Status } from '../status';

export interface OrderHistoryState extends WithRequests {
  /** Orders loaded so far, latest first. Failed and unpaid orders are left out (see `isPurchase`). */
  orderHistory: PastOrder[];
  /** Number of orders at the shop, including failed and unpaid ones. */
  orderTotalLength: number;
  /** Offset of the next page, counting all orders. */
  nextStart: number;
  /** The order whose receipt was opened last. */
  activeOrder: PastOrder | null;
  status: Status;
}

const initialState: OrderHistoryState = {
  orderHistory: [],
  orderTotalLength: 0,
  nextStart: 0,
  activeOrder: null,
  status: STATUS.DEFAULT,
  requests: {},
};

const KIND = 'page';
type Slot = Pick<RootState, 'orderHistory'>;

/** Whether there may be more orders to load; true before the first page. */
export const selectHasMoreOrders = ({ orderHistory: { nextStart, orderTotalLength } }: Slot): boolean =>
  !nextStart || nextStart < orderTotalLength;

/** Loads the next page of orders. Does nothing while a page is loading or when all orders are loaded. */
export const fetchOrderHistory = createAsyncThunk<
  Pick<OrderHistoryState, 'orderHistory' | 'orderTotalLength' | 'nextStart'>,
  void,
  ThunkTypes
>(
  'orderHistory/fetch',
  (_, { dispatch, getState, requestId }) => {
    const read = async () => {
      let start = getState().orderHistory.nextStart;
      // Continue if a page contains no purchases: otherwise the list wouldn't grow when the customer scrolls.
      for (;;) {
        const { orders, total } = await getOrders(start);
        start += ORDERS_PER_PAGE;
        const orderHistory = orders.filter(isPurchase);
        if (orderHistory.length || start >= total) return { orderHistory, orderTotalLength: total, nextStart: start };
      }
    };
    // After a sign-out, an open order history tries to load the list again. Guests have no orders, so show them no error.
    // Also show none if an expired list can't be replaced: the customer hasn't asked for a new one.
    const isWanted = () => {
      const { orderHistory, userProfile } = getState();
      const isExpired = !orderHistory.nextStart && orderHistory.orderHistory.length > 0;
      return !!userProfile.customerID && !isExpired && isNewestRequest(orderHistory, requestId);
    };
    return withErrorToast(dispatch, 'OrderHistoryAction', 'handleNetworkResponse', read, isWanted);
  },
  {
    condition: (_, { getState }) =>
      selectHasMoreOrders(getState()) && !hasPendingRequest(getState().orderHistory, KIND),
  },
);

const forgetOrders = ({ activeOrder }: OrderHistoryState): OrderHistoryState => ({ ...initialState, activeOrder });

const orderHistorySlice = createSlice({
  name: 'orderHistory',
  initialState,
  reducers: {
    setActiveOrder(state, { payload }: PayloadAction<PastOrder>) {
      state.activeOrder = payload;
    },
    /** Clears the list, but keeps `activeOrder`: without an active order, open receipts close. */
    clearOrderHistory: forgetOrders,
    /** Lets the next `fetchOrderHistory` replace the list with its newest first page. The old list stays until then. */
    expireOrderHistory: (state) => ({ ...state, nextStart: 0, requests: {}, status: STATUS.DEFAULT }),
  },
  extraReducers: (builder) => {
    builder
      .addCase(customerLeft, () => initialState)
      // Placing or cancelling an order changes the list. Clear it, so that the next `fetchOrderHistory` reloads it.
      .addCase(stageReached, (state, { payload }) => (payload === 'none' ? state : forgetOrders(state)));
    handleResponses(builder, fetchOrderHistory, {
      kind: KIND,
      status: 'status',
      answered: (state, { payload: { orderHistory, ...place } }) => {
        // The operations in `store/older` may have stored a later page. Remove its orders before adding the first page.
        if (!state.nextStart) state.orderHistory = [];
        // New orders shift older ones to the next page, so skip those that are already in the list.
        const known = new Set(state.orderHistory.map(({ order_no }) => order_no));
        state.orderHistory.push(...orderHistory.filter(({ order_no }) => !known.has(order_no)));
        Object.assign(state, place);
      },
    });
  },
});

export const { setActiveOrder, clearOrderHistory, expireOrderHistory } = orderHistorySlice.actions;
export const orderHistoryReducer: Reducer<OrderHistoryState> = (state, action) =>
  applyCase(orderHistoryCases, orderHistorySlice.reducer(state, action), action);
