import type { Basket } from '@/domain/basket';

import type { OrderStage } from '../orderStage';

/** The values that decide whether the customer has to choose a payment method again. */
interface PaymentStep {
  basket: Basket;
  /** True while the bag is being loaded or changed. */
  isReading: boolean;
  stage: OrderStage;
  /** Total amount that the gift cards pay, in dollars. */
  giftCards: number;
  /** True if nothing is left to pay. */
  isCovered: boolean;
}

/** The result of a check, and what the next check needs to know. */
export interface MethodCheck {
  /** True if the chosen payment method must be reset. */
  isOutdated: boolean;
  /** True if the customer must be told what covers the order. */
  isNewlyCovered: boolean;
  basket?: Basket;
  giftCards: number;
  isCovered: boolean;
  isCancelling: boolean;
  /** True from the opening of a payment page until the customer is back and the bag is loaded. */
  isViaPaymentPage: boolean;
}

export const firstCheck: MethodCheck = {
  isOutdated: false,
  isNewlyCovered: false,
  giftCards: 0,
  isCovered: false,
  isCancelling: false,
  isViaPaymentPage: false,
};

/**
 * Decides whether the chosen payment method is still valid. It must be reset in these cases:
 * - Nothing is left to pay.
 * - The bag was loaded again and is partly paid with gift cards: the remaining amount may have changed. Exception: the
 *   customer returns from a payment page, and the gift cards still cover the same amount.
 * - An order was cancelled, and its gift cards no longer pay for the bag. Otherwise the next press on "pay" would
 *   charge the full amount to the credit card.
 */
export function checkMethod(last: MethodCheck, step: PaymentStep): MethodCheck {
  const { basket, isReading, stage, giftCards, isCovered } = step;
  const isViaPaymentPage = last.isViaPaymentPage || stage === 'redirected';
  const next = {
    ...last,
    isOutdated: false,
    isNewlyCovered: false,
    basket,
    isCancelling: stage === 'cancelling',
    isViaPaymentPage: isViaPaymentPage && (isReading || stage !== 'none'),
  };
  // Wait until the order has ended: during a cancellation, the shop first returns the bag without its gift cards.
  const isOrderPending = stage !== 'none' && stage !== 'unknown';
  const isAfterOrder = last.isCancelling;
  if (isOrderPending || !basket.basket_id || (basket === last.basket && !isAfterOrder)) return next;

  const hasChanged = giftCards !== last.giftCards;
  const isStale = giftCards > 0 ? hasChanged || !isViaPaymentPage : hasChanged && isAfterOrder;
  return {
    ...next,
    giftCards,
    isCovered,
    isOutdated: isCovered || isStale,
    // After a cancelled order, the message about the cancellation is shown instead.
    isNewlyCovered: isCovered && (!last.isCovered || hasChanged) && !isAfterOrder,
  };
}
