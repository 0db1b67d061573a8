import { createAction } from '@reduxjs/toolkit';

import type { ShopOrder } from '@/domain/order';

import type { RootState } from '.';

/** How far the order is. */
export type OrderStage =
  /** Nothing is being ordered. */
  | 'none'
  /** The bag gets ready to be ordered. */
  | 'placing'
  /** The shop has made it an order, which is being paid: the customer has no basket there. */
  | 'paying'
  /** The customer pays on a page of Klarna or PayPal. */
  | 'redirected'
  /** It has come to nothing: the shop takes it back. */
  | 'cancelling'
  /** Nobody knows yet whether it is paid. The bag is held, and the app goes on asking. */
  | 'unknown'
  /** Paid: the confirmation shows it. */
  | 'placed';

type Checkout = Pick<RootState, 'checkoutSlice'>;

/** The customer has no basket in the shop then: reading it would make an empty one. */
export const isBeingPaid = ({ checkoutSlice }: Checkout): boolean =>
  ['paying', 'redirected'].includes(checkoutSlice.stage);

/** An order has the bag's lines, and may have been paid. */
export const selectIsBagHeld = (state: Checkout): boolean =>
  isBeingPaid(state) || state.checkoutSlice.stage === 'unknown';

export const stageReached = createAction<OrderStage>('checkout/stageReached');

/** An order has turned out to be paid: the app was closed, an answer had got lost, or the customer is back. */
export const paidOrderFound = createAction<ShopOrder>('checkout/paidOrderFound');

/** The shop has taken the order back: nobody needs to ask about it again. */
export const orderCancelled = createAction('checkout/orderCancelled');

/** Whether an order is paid can't be told yet. */
export const outcomeUnknown = createAction('checkout/outcomeUnknown');

/** With the words for the customer. */
export const paymentRefused = createAction<string>('checkout/paymentRefused');
