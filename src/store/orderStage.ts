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
  /** Paid: the confirmation shows it. */
  | 'placed';

/** The customer has no basket in the shop then: reading it would make an empty one. */
export const isBeingPaid = ({ checkoutSlice }: Pick<RootState, 'checkoutSlice'>): boolean =>
  ['paying', 'redirected'].includes(checkoutSlice.stage);

export const stageReached = createAction<OrderStage>('checkout/stageReached');

/** An order that was left open has turned out to be paid: the app was closed, or the answer had got lost. */
export const paidOrderFound = createAction<ShopOrder>('checkout/paidOrderFound');

/** The customer is back from a payment page, in an app that has been started anew. */
export const orderResumed = createAction<ShopOrder>('checkout/orderResumed');
