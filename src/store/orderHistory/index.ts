import { createAsyncThunk, createSlice, type PayloadAction, type Reducer } from '@reduxjs/toolkit';

import type { PastOrder } from '@/domain/order';
import { getOrders, isPurchase, ORDERS_PER_PAGE } from '@/services/orderHistory/orders';

import type { AppDispatch, RootState } from '..';
import { customerLeft } from '../customerLeft';
import { applyCase } from '../older/cases';
import { orderHistoryCases } from '../older/orderHistory';
import { stageReached } from '../orderStage';
import { isNewestRequest, isUnderWay, orToast, takeAnswers, type WithRequests } from '../requests';
import { STATUS, type Status } from '../status';

export interface OrderHistoryState extends WithRequests {
  /** All that have been read, the latest first, without those that aren't purchases. */
  orderHistory: PastOrder[];
  /** How many the shop has, also those that aren't purchases. */
  orderTotalLength: number;
  /** Where the next page begins, all orders counted. */
  nextStart: number;
  /** The order whose receipt is open. */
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

/** Whether the next page is still to come; true before the first. */
export const selectHasMoreOrders = ({ orderHistory: { nextStart, orderTotalLength } }: Slot): boolean =>
  !nextStart || nextStart < orderTotalLength;

/** Reads the next page of orders. One at a time; does nothing once all are there. */
export const fetchOrderHistory = createAsyncThunk<
  Pick<OrderHistoryState, 'orderHistory' | 'orderTotalLength' | 'nextStart'>,
  void,
  { state: RootState; dispatch: AppDispatch }
>(
  'orderHistory/fetch',
  (_, { dispatch, getState, requestId }) => {
    const read = async () => {
      let start = getState().orderHistory.nextStart;
      // A page without any purchase would leave the customer with a list that doesn't grow.
      for (;;) {
        const { orders, total } = await getOrders(start);
        start += ORDERS_PER_PAGE;
        const orderHistory = orders.filter(isPurchase);
        if (orderHistory.length || start >= total) return { orderHistory, orderTotalLength: total, nextStart: start };
      }
    };
    const isWanted = () => isNewestRequest(getState().orderHistory, requestId);
    return orToast(dispatch, 'OrderHistoryAction', 'handleNetworkResponse', read, isWanted);
  },
  { condition: (_, { getState }) => selectHasMoreOrders(getState()) && !isUnderWay(getState().orderHistory, KIND) },
);

const forgetOrders = ({ activeOrder }: OrderHistoryState): OrderHistoryState => ({ ...initialState, activeOrder });

const orderHistorySlice = createSlice({
  name: 'orderHistory',
  initialState,
  reducers: {
    setActiveOrder(state, { payload }: PayloadAction<PastOrder>) {
      state.activeOrder = payload;
    },
    /** The open receipt keeps its order. */
    clearOrderHistory: forgetOrders,
  },
  extraReducers: (builder) => {
    builder
      .addCase(customerLeft, () => initialState)
      // An order that is made or cancelled changes the list: it is read again.
      .addCase(stageReached, (state, { payload }) => (payload === 'none' ? state : forgetOrders(state)));
    takeAnswers(builder, fetchOrderHistory, {
      kind: KIND,
      status: 'status',
      answered: (state, { payload: { orderHistory, ...place } }) => {
        // What the older operations have put there is no beginning of the list.
        if (!state.nextStart) state.orderHistory = [];
        // Orders placed since the last page was read have moved some of its orders into this one.
        const known = new Set(state.orderHistory.map(({ order_no }) => order_no));
        state.orderHistory.push(...orderHistory.filter(({ order_no }) => !known.has(order_no)));
        Object.assign(state, place);
      },
    });
  },
});

export const { setActiveOrder, clearOrderHistory } = orderHistorySlice.actions;
export const orderHistoryReducer: Reducer<OrderHistoryState> = (state, action) =>
  applyCase(orderHistoryCases, orderHistorySlice.reducer(state, action), action);
