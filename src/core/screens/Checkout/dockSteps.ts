import { beginCheckoutEvent } from '@/analytics/checkoutEvents';
import { KEYS } from '@/constants/navigation';
import type { CountryTextKey } from '@/localisation';
import { NavigationService } from '@/routing/NavigationService';
import type { AppThunk, RootState } from '@/store';
import { selectCartRows } from '@/store/cart';

interface DockStep {
  caption: CountryTextKey;
  /** What a press starts. The next one counts once it has ended. A step without it is still to be built. */
  goOn?: () => AppThunk<Promise<unknown> | void>;
  /** Whether the step has all that it needs. */
  isReady?: (state: RootState) => boolean;
}

const startCheckout = (): AppThunk => (_dispatch, getState) => {
  NavigationService.navigate(KEYS.CHECKOUT_ADDRESS);
  const { cartNew, session } = getState();
  beginCheckoutEvent({ basket: cartNew.basket, rows: selectCartRows(getState()), sessionId: session.sessionId });
};

/** What the button of the dock says and does on each screen that has it. */
export const dockSteps: Partial<Record<string, DockStep>> = {
  [KEYS.CART]: { caption: 'checkout.cartBottomPanel.checkoutButton', goOn: startCheckout },
  [KEYS.CHECKOUT_ADDRESS]: { caption: 'checkout.cartBottomPanel.addressButton' },
  [KEYS.CHECKOUT_SHIPPING]: { caption: 'checkout.cartBottomPanel.addressButton' },
  [KEYS.CHECKOUT_PAYMENT]: { caption: 'checkout.cartBottomPanel.paymentButton' },
};
