import { createAction } from '@reduxjs/toolkit';

import type { ShopOrder } from '@/domain/order';

import type { RootState } from '.';

/** Progress of the current order. */
export type OrderStage =
  /** No order. */
  | 'none'
  /** The bag is being prepared for the order. */
  | 'placing'
  /** The order is being created or paid. The shop removes the basket when it creates the order. */
  | 'paying'
  /** The customer is paying on a page of Klarna or PayPal. */
  | 'redirected'
  /** The order failed or the customer gave it up. The app cancels the order unless it is paid. */
  | 'cancelling'
  /** It isn't known whether the order was paid. The bag can't be changed, and the app keeps checking. */
  | 'unknown'
  /** The order is paid, and the confirmation shows it. */
  | 'placed';

type Checkout = Pick<RootState, 'checkoutSlice'>;

/** Whether an order is being paid. Don't read the bag then: the shop has no basket and would create an empty one. */
export const isBeingPaid = ({ checkoutSlice }: Checkout): boolean =>
  ['paying', 'redirected'].includes(checkoutSlice.stage);

/** Whether the bag is locked because its items belong to an order that is being paid or may be paid. */
export const selectIsBagLocked = (state: Checkout): boolean =>
  isBeingPaid(state) || state.checkoutSlice.stage === 'unknown';

/** Whether an order contains the bag's items. The shop has already taken these items out of its stock. */
export const selectAreItemsOrdered = (state: Checkout): boolean =>
  selectIsBagLocked(state) || state.checkoutSlice.stage === 'placed';

export const stageReached = createAction<OrderStage>('checkout/stageReached');

/**
 * An open order turned out to be paid, for example after the app was closed, a response was lost or the customer
 * returned from a payment page.
 */
export const paidOrderFound = createAction<ShopOrder>('checkout/paidOrderFound');

/** The shop has cancelled the order. The app can stop checking it. */
export const orderCancelled = createAction('checkout/orderCancelled');

/** It isn't known yet whether the order was paid. */
export const outcomeUnknown = createAction('checkout/outcomeUnknown');

/** The payment was refused. The payload is the message for the customer. */
export const paymentRefused = createAction<string>('checkout/paymentRefused');
