import { createAction } from '@reduxjs/toolkit';

import type { ShopOrder } from '@/domain/order';

/** How far the order is. While it is being paid the customer has no basket in the shop. */
export type OrderStage =
  /** Nothing is being ordered. */
  | 'none'
  /** Requests run: the customer waits. */
  | 'placing'
  /** The customer pays on a page of Klarna or PayPal. */
  | 'redirected'
  /** It has come to nothing: the shop takes it back. */
  | 'cancelling'
  /** Paid: the confirmation shows it. */
  | 'placed';

export const stageReached = createAction<OrderStage>('checkout/stageReached');

/** The customer is back from a payment page, in an app that has been started anew. */
export const orderResumed = createAction<ShopOrder>('checkout/orderResumed');
