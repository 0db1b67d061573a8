import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

import type { PaymentMethodId, ShopOrder } from '@/domain/order';

import { customerLeft } from '../customerLeft';
import {
  orderCancelled,
  type OrderStage,
  outcomeUnknown,
  paidOrderFound,
  paymentRefused,
  stageReached,
} from '../orderStage';
import { handleResponses, type WithRequests } from '../requests';
import { balanceCheck, giftCardApplication, type GiftCardCheck } from './giftCards';
import { isOlder, placeOrder } from './placement';

interface CheckoutState extends WithRequests {
  /** The chosen payment method. Null if none is chosen, or if gift cards cover the total. */
  checkoutPaymentMethod: PaymentMethodId | null;
  /** True if the payment step should open the payment component. */
  displayAdyenCreditCard: boolean;
  stage: OrderStage;
  /** The order that is being paid, or that the confirmation shows. */
  order: ShopOrder | null;
  giftCardCheck: GiftCardCheck;
  /** Message for the customer if the last order failed. */
  error: string | null;
}

const initialState: CheckoutState = {
  checkoutPaymentMethod: null,
  displayAdyenCreditCard: false,
  stage: 'none',
  order: null,
  giftCardCheck: { state: 'none' },
  error: null,
  requests: {},
};

function refuse(state: CheckoutState, { payload = '' }: { payload?: string }): void {
  // Keep the stage if the order has turned out to be paid, or if its outcome is unknown.
  if (state.stage === 'unknown' || state.stage === 'placed') return;
  state.stage = 'none';
  state.order = null;
  state.error = payload || null;
}

const CheckoutSlice = createSlice({
  name: 'checkout',
  initialState,
  reducers: {
    updateCheckoutPaymentMethod(state, { payload }: PayloadAction<PaymentMethodId | null>) {
      state.checkoutPaymentMethod = payload;
    },
    toggleAdyenCreditCardPanel(state, { payload }: PayloadAction<boolean>) {
      state.displayAdyenCreditCard = payload;
    },
    clearPaymentErrorState(state) {
      state.error = null;
    },
    resetGiftCardCheck(state) {
      state.giftCardCheck = { state: 'none' };
    },
  },
  extraReducers: (builder) => {
    builder
      .addCase(customerLeft, () => initialState)
      .addCase(stageReached, (state, { payload }) => {
        // Change nothing if the customer who placed the order has signed out.
        if (state.stage === 'none') return;
        state.stage = payload;
        if (payload === 'none') state.order = null;
      })
      .addCase(paidOrderFound, (state, { payload }) => {
        state.stage = 'placed';
        state.order = payload;
        state.checkoutPaymentMethod = null;
      })
      .addCase(orderCancelled, (state) => {
        state.order = null;
      })
      .addCase(outcomeUnknown, (state) => {
        state.stage = 'unknown';
      })
      .addCase(paymentRefused, refuse);
    handleResponses(builder, placeOrder, {
      started: (state) => {
        state.stage = 'placing';
        state.error = null;
      },
      answered: (state, { payload }) => {
        state.stage = payload.redirectAction ? 'redirected' : 'placed';
        state.order = payload.order;
        if (!payload.redirectAction) state.checkoutPaymentMethod = null;
      },
      failed: (state, { payload, meta }) => {
        refuse(state, { payload });
        // The purchase operations in `store/older` show the error themselves.
        if (isOlder(meta.arg)) state.error = null;
      },
    });
    const kind = 'giftCard';
    handleResponses(builder, balanceCheck, {
      kind,
      started: (state) => {
        state.giftCardCheck = { state: 'none' };
      },
      answered: (state, { payload: balance }) => {
        state.giftCardCheck = balance > 0 ? { state: 'balance', balance } : { state: 'refused' };
      },
    });
    handleResponses(builder, giftCardApplication, {
      kind,
      started: (state) => {
        state.giftCardCheck = { state: 'none' };
      },
      answered: (state, { payload }) => {
        state.giftCardCheck = { state: payload };
      },
      failed: (state, { payload }) => {
        state.giftCardCheck = { state: payload ?? 'none' };
      },
    });
  },
});

export const { updateCheckoutPaymentMethod, toggleAdyenCreditCardPanel, clearPaymentErrorState, resetGiftCardCheck } =
  CheckoutSlice.actions;
export const checkoutReducer = CheckoutSlice.reducer;
