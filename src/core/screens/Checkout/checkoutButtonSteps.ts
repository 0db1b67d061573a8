import { beginCheckoutEvent } from '@/analytics/checkoutEvents';
import { KEYS } from '@/constants/navigation';
import { PaymentTypes } from '@/constants/payments';
import type { PaymentMethodId } from '@/domain/order';
import type { CountryTextKey, TextKey } from '@/localisation';
import { NavigationService } from '@/routing/NavigationService';
import type { AppThunk, RootState } from '@/store';
import { cartBadge, productsContent } from '@/store/cart';
import {
  handleValidateShippingScreen,
  placeOrderWithGiftCard,
  selectAreGiftCardsRefused,
  selectGiftCardsAmount,
  selectIsCovered,
  toggleAdyenCreditCardPanel,
} from '@/store/checkout';
import { selectHasShippingAddress } from '@/store/checkout/addressForm';
import { submitAddress } from '@/store/checkout/addressFormSubmission';
import type { Notification } from '@/store/profile/addresses';

interface DockStep {
  caption: (state: RootState) => CountryTextKey;
  /** Whether the customer has entered everything that the step requires. */
  isReady?: (state: RootState) => boolean;
  /** Runs when the button is pressed. Further presses are ignored until the returned promise has settled. */
  goOn: (notification: Notification) => AppThunk<Promise<unknown> | void>;
}

/** The reason why the bag can't be ordered. Every step checks this: another device may have ordered the bag. */
export function orderBlockReason(state: RootState): TextKey | undefined {
  if (!cartBadge(state)) return 'checkout.errors.emptiedBag';
  const isSoldOut = productsContent(state).some(({ isOutOfStock }) => isOutOfStock);
  return isSoldOut ? 'checkout.errors.productQuantityNotAvailable' : undefined;
}

const startCheckout = (): AppThunk => (_dispatch, getState) => {
  NavigationService.navigate(KEYS.CHECKOUT_ADDRESS);
  const { cartNew, session } = getState();
  beginCheckoutEvent({ basket: cartNew.basket, rows: productsContent(getState()), sessionId: session.sessionId });
};

export const paymentMethodOf = ({ checkoutSlice }: RootState): PaymentMethodId | null =>
  checkoutSlice.checkoutPaymentMethod;

function paymentCaption(state: RootState): CountryTextKey {
  const method = paymentMethodOf(state);
  if (method === PaymentTypes.CreditCard) return 'checkout.paymentInfo.dockButtonCreditCard';
  if (method) return 'checkout.paymentInfo.dockButtonPayWith';
  if (!selectIsCovered(state)) return 'checkout.paymentInfo.selectOption';
  // Nothing is left to pay, because gift cards or discounts cover the whole amount.
  return selectGiftCardsAmount(state) > 0
    ? 'checkout.paymentInfo.dockButtonGiftCard'
    : 'checkout.paymentInfo.dockButtonNothingToPay';
}

/**
 * Opens the payment component for the chosen payment method. Without a payment method, places the order directly: gift
 * cards or discounts then cover the whole amount.
 */
const pay = (): AppThunk<Promise<unknown> | void> => (dispatch, getState) =>
  paymentMethodOf(getState()) ? void dispatch(toggleAdyenCreditCardPanel(true)) : dispatch(placeOrderWithGiftCard());

/** Caption and action of the dock's button, by screen. */
export const checkoutButtonSteps: Partial<Record<string, DockStep>> = {
  [KEYS.CART]: {
    caption: () => 'checkout.cartBottomPanel.checkoutButton',
    goOn: startCheckout,
  },
  [KEYS.CHECKOUT_ADDRESS]: {
    caption: () => 'checkout.cartBottomPanel.addressButton',
    isReady: selectHasShippingAddress,
    goOn: submitAddress,
  },
  [KEYS.CHECKOUT_SHIPPING]: {
    caption: () => 'checkout.cartBottomPanel.addressButton',
    goOn: handleValidateShippingScreen,
  },
  [KEYS.CHECKOUT_PAYMENT]: {
    caption: paymentCaption,
    isReady: (state) => (!!paymentMethodOf(state) || selectIsCovered(state)) && !selectAreGiftCardsRefused(state),
    goOn: pay,
  },
};
