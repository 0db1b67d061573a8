import { createSelector } from '@reduxjs/toolkit';

import { getBuildSetting } from '@/config/buildSettings';
import { PaymentMethodTypes } from '@/constants/payments';
import type { PaymentInstrument } from '@/domain/basket';
import type { ComponentMethods, ShopOrder } from '@/domain/order';
import { getGiftCardsOnBasket, getOrderTotal, linesOf } from '@/services/cart/basketLines';
import { withoutNulls } from '@/services/http/responseFields';

import type { RootState } from '..';
import { type Bill, billOf, destinationOf, isSameDestination } from './bill';

type Bag = Pick<RootState, 'cartNew'>;
type Checkout = Pick<RootState, 'checkoutSlice'>;

/** Amount that remains to be paid after the gift cards. Negative if the gift cards are worth more than the order. */
export const selectOrderTotal = ({ cartNew }: Bag): number => getOrderTotal(cartNew.basket);

/** The bill to which the customer agrees with a press on the pay button. */
export const selectBill = ({ cartNew }: Bag): Bill => billOf(cartNew.basket);

/** True if another device has changed the delivery address or pickup store while the payment step is open. */
export const selectHasDestinationChanged = ({ cart, cartNew }: RootState): boolean =>
  !isSameDestination(cart.destination, destinationOf(cartNew.basket));

/** Gift cards on the basket, in the order in which they were entered. */
export const selectAppliedGiftCards: (state: Bag) => PaymentInstrument[] = createSelector(
  ({ cartNew }: Bag) => cartNew.basket,
  getGiftCardsOnBasket,
);

/** Total amount that the gift cards pay, in dollars. */
export const selectGiftCardsAmount = (state: Bag): number =>
  Math.round(selectAppliedGiftCards(state).reduce((sum, { amount }) => sum + amount, 0) * 100) / 100;

/** True if gift cards or discounts cover the whole order, so that no payment method is needed. */
export const selectIsCovered = (state: Bag): boolean =>
  linesOf(state.cartNew.basket).length > 0 && selectOrderTotal(state) <= 0;

/**
 * True if gift cards or discounts cover all goods. Loyalty points are useless then, because they can only pay for
 * goods.
 */
export const selectAreGoodsPaid = (state: Bag): boolean =>
  selectIsCovered(state) || selectGiftCardsAmount(state) > (state.cartNew.basket.c_merchandizeTotalGrossPrice ?? 0);

/** True while an order is being placed or cancelled. An overlay covers the app meanwhile. */
export const selectIsPlacingOrder = ({ checkoutSlice }: Checkout): boolean =>
  ['placing', 'paying', 'cancelling'].includes(checkoutSlice.stage);

/** True while it is unknown whether the last order is paid. The bag is locked meanwhile. */
export const selectIsOutcomeUnknown = ({ checkoutSlice }: Checkout): boolean => checkoutSlice.stage === 'unknown';

/** The order that the confirmation shows. */
export const selectPlacedOrder = ({ checkoutSlice }: Checkout): ShopOrder | null =>
  checkoutSlice.stage === 'placed' ? checkoutSlice.order : null;

/**
 * True from the press on the pay button until the confirmation is closed. False while an order is being cancelled or
 * its outcome is unknown.
 */
export const isOrderOpen = ({ checkoutSlice }: Checkout): boolean =>
  !['none', 'cancelling', 'unknown'].includes(checkoutSlice.stage);

const createStandardMethods = (): ComponentMethods => ({
  paymentMethods: [
    { type: PaymentMethodTypes.CreditCard, name: 'Cards', brands: ['visa', 'mc', 'amex', 'discover', 'jcb'] },
    { type: PaymentMethodTypes.PayPal, name: 'PayPal', configuration: { intent: 'authorize' } },
    {
      type: PaymentMethodTypes.ApplePay,
      name: 'Apple Pay',
      brands: ['amex', 'discover', 'jcb', 'mc', 'visa'],
      configuration: {
        merchantId: getBuildSetting('APPLE_MERCHANT_ID') ?? '',
        merchantName: getBuildSetting('APPLE_PAY_MERCHANT_NAME') ?? '',
      },
    },
    { type: PaymentMethodTypes.Multipay, name: 'Pay over time with Klarna.' },
  ],
});

/** Payment methods for the payment component, with saved cards. Uses the standard methods if the profile has none. */
export const paymentMethods = createSelector(
  ({ userProfile }: Pick<RootState, 'userProfile'>) => userProfile.paymentInstruments.at(-1)?.c_adyenPaymentMethods,
  (text): ComponentMethods => {
    try {
      const sent = text ? (JSON.parse(text, withoutNulls) as ComponentMethods | undefined) : undefined;
      return sent?.paymentMethods?.some(({ type }) => type) ? sent : { ...sent, ...createStandardMethods() };
    } catch {
      return createStandardMethods();
    }
  },
);
