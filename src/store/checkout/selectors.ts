import { createSelector } from '@reduxjs/toolkit';

import { getBuildSetting } from '@/config/buildSettings';
import { PaymentMethodTypes } from '@/constants/payments';
import type { PaymentInstrument } from '@/domain/basket';
import type { ComponentMethods, ShopOrder } from '@/domain/order';
import { getGiftCardsOnBasket, getOrderTotal, linesOf } from '@/services/cart/basketLines';
import { withoutNulls } from '@/services/http/answers';

import type { RootState } from '..';
import { type Bill, billOf, destinationOf, isSameDestination } from './bill';

type Bag = Pick<RootState, 'cartNew'>;
type Checkout = Pick<RootState, 'checkoutSlice'>;

/** What is left to pay once the gift cards are taken off. Below 0 when they are worth more. */
export const selectOrderTotal = ({ cartNew }: Bag): number => getOrderTotal(cartNew.basket);

/** What a press on the button that pays agrees to. */
export const selectBill = ({ cartNew }: Bag): Bill => billOf(cartNew.basket);

/** Another device may send the order elsewhere while the payment step is open. */
export const selectIsSentElsewhere = ({ cart, cartNew }: RootState): boolean =>
  !isSameDestination(cart.destination, destinationOf(cartNew.basket));

/** Gift cards that pay for a part of the basket, in the order in which they were entered. */
export const selectAppliedGiftCards: (state: Bag) => PaymentInstrument[] = createSelector(
  ({ cartNew }: Bag) => cartNew.basket,
  getGiftCardsOnBasket,
);

/** What they pay together, in dollars. */
export const selectGiftCardsAmount = (state: Bag): number =>
  Math.round(selectAppliedGiftCards(state).reduce((sum, { amount }) => sum + amount, 0) * 100) / 100;

/** Gift cards or discounts pay for everything: no payment method is needed. */
export const selectIsCovered = (state: Bag): boolean =>
  linesOf(state.cartNew.basket).length > 0 && selectOrderTotal(state) <= 0;

/** Gift cards pay for more than the goods: points, which pay for goods alone, would be spent for nothing. */
export const selectAreGoodsPaid = (state: Bag): boolean =>
  selectIsCovered(state) || selectGiftCardsAmount(state) > (state.cartNew.basket.c_merchandizeTotalGrossPrice ?? 0);

/** Requests of an order run: the overlay is up, and no button takes a press. */
export const selectIsPlacingOrder = ({ checkoutSlice }: Checkout): boolean =>
  ['placing', 'paying', 'cancelling'].includes(checkoutSlice.stage);

/** Nobody knows yet whether the last order is paid: it holds the bag. */
export const selectIsOutcomeUnknown = ({ checkoutSlice }: Checkout): boolean => checkoutSlice.stage === 'unknown';

/** The order that the confirmation shows. */
export const selectPlacedOrder = ({ checkoutSlice }: Checkout): ShopOrder | null =>
  checkoutSlice.stage === 'placed' ? checkoutSlice.order : null;

/** From the press that orders the bag until the confirmation, which still tells of it, is closed. */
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

/** What the payment component may offer this customer, saved cards included. Without any way to pay it's no list. */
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
