import type { NavigationAction, Router, TabNavigationState } from '@react-navigation/native';

import { NAV } from '@/constants/navigation';
import type { RouteParams } from '@/routing/routeParams';

const { KEYS, STACKS } = NAV;

const TAB_OF_SCREEN: Readonly<Record<string, string>> = {
  [KEYS.HOME]: STACKS.HOME_STACK,
  [KEYS.GIFTCARD]: STACKS.HOME_STACK,
  [KEYS.SHOP_CATEGORIES]: STACKS.SHOP_STACK,
  [KEYS.PROFILE]: STACKS.PROFILE_STACK,
  [KEYS.WISHLIST]: STACKS.PROFILE_STACK,
  [KEYS.ACCOUNT_SETTINGS]: STACKS.PROFILE_STACK,
  [KEYS.PERSONAL_INFO]: STACKS.PROFILE_STACK,
  [KEYS.PAYMENT_INFO]: STACKS.PROFILE_STACK,
  [KEYS.PROFILE_ADDRESS_BOOK]: STACKS.PROFILE_STACK,
  [KEYS.CUSTOMER_ID]: STACKS.PROFILE_STACK,
  [KEYS.HELP_SCREEN]: STACKS.PROFILE_STACK,
};

/**
 * Opens a screen by name even if its tab was never opened, for example from a link. Otherwise nothing would happen,
 * because a tab's screens don't exist before the tab is opened. The screen opens on top of the tab's first screen.
 */
export function openWithTab<Action extends NavigationAction>(
  original: Router<TabNavigationState<RouteParams>, Action>,
): Partial<Router<TabNavigationState<RouteParams>, Action>> {
  return {
    getStateForAction(state, action, options) {
      const { name, params } = (action.payload ?? {}) as { name?: string; params?: object };
      const tab = name === undefined ? undefined : TAB_OF_SCREEN[name];
      if (action.type !== 'NAVIGATE' || !tab) return original.getStateForAction(state, action, options);
      const payload = { name: tab, params: { screen: name, params, initial: false } };
      return original.getStateForAction(state, { ...action, payload }, options);
    },
  };
}
