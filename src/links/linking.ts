import { getBrand } from '@/config/brand';
import { NAV } from '@/constants/navigation';
import { NavigationService } from '@/routing/NavigationService';
import type { AppThunk } from '@/store';
import { loggedIn } from '@/store/authentication/loginStatus';

import { startOpening } from './newestOpening';
import { deepLinkFromPushNotification } from './pushMessages';
import { whenAppIsReady } from './whenAppIsReady';

/** Links with the app's own scheme: their paths, and the screens that "screen/NAME" can open. */
const linkingConfiguration = {
  prefix: `${getBrand()}://`,
  paths: ['category', 'screen', 'product'],
  screens: [
    NAV.KEYS.HOME,
    NAV.KEYS.SHOP_CATEGORIES,
    NAV.KEYS.PROFILE,
    NAV.KEYS.WISHLIST,
    NAV.KEYS.ORDER_HISTORY,
    NAV.STACKS.SEARCH_STACK,
  ],
} as const;

/** True for links such as "kestrine://product/ID", which can be opened without resolving redirects. */
export function isOwnLink(url: string): boolean {
  const { prefix, paths } = linkingConfiguration;
  return paths.some((path) => url.startsWith(prefix + path));
}

const FOR_CUSTOMERS: readonly string[] = [NAV.KEYS.WISHLIST, NAV.KEYS.ORDER_HISTORY];

/**
 * Opens a link with the app's own scheme. "product/ID" and "category/ID" work as in push messages. "screen/NAME" opens
 * the screen NAME if `linkingConfiguration` contains it, otherwise the bag.
 */
export function openOwnLink(url: string): AppThunk<Promise<void>> {
  return async (dispatch, getState) => {
    const { prefix, screens } = linkingConfiguration;
    const name = /^screen\/(\w+)/.exec(url.slice(prefix.length))?.[1];
    const screen = screens.find((linked) => linked === name);
    if (!screen) return dispatch(deepLinkFromPushNotification(url));
    const isNewest = startOpening();
    await whenAppIsReady();
    if (!isNewest()) return;
    if (FOR_CUSTOMERS.includes(screen) && !loggedIn(getState())) {
      // Ask guests to sign in first: these screens would show them an empty list.
      NavigationService.navigate(NAV.KEYS.PROFILE);
      NavigationService.navigate(NAV.STACKS.LOGIN_STACK, { screen: NAV.KEYS.AUTH });
      return;
    }
    NavigationService.navigate(screen);
  };
}
