import { getBrand } from '@/config/brand';
import { NAV } from '@/constants/navigation';
import { NavigationService } from '@/routing/NavigationService';
import type { AppThunk } from '@/store';
import { loggedIn } from '@/store/authentication/loginStatus';

import { startOpening } from './newestOpening';
import { deepLinkFromPushNotification } from './pushMessages';
import { whenAppIsReady } from './whenAppIsReady';

const OWN_SCHEME = `${getBrand()}://`;
const OWN_PATHS = ['category', 'screen', 'product'].map((path) => OWN_SCHEME + path);

/** True for links such as "kestrine://product/ID", which can be opened without resolving redirects. */
export const isOwnLink = (url: string): boolean => OWN_PATHS.some((path) => url.startsWith(path));

const LINKED_SCREENS = [
  NAV.KEYS.HOME,
  NAV.KEYS.SHOP_CATEGORIES,
  NAV.KEYS.PROFILE,
  NAV.KEYS.WISHLIST,
  NAV.KEYS.ORDER_HISTORY,
  NAV.STACKS.SEARCH_STACK,
] as const;

const FOR_CUSTOMERS: readonly string[] = [NAV.KEYS.WISHLIST, NAV.KEYS.ORDER_HISTORY];

/**
 * Opens a link with the app's own scheme. "product/ID" and "category/ID" work as in push messages. "screen/NAME" opens
 * the screen NAME if `LINKED_SCREENS` contains it, otherwise the bag.
 */
export function openOwnLink(url: string): AppThunk<Promise<void>> {
  return async (dispatch, getState) => {
    const name = /^screen\/(\w+)/.exec(url.slice(OWN_SCHEME.length))?.[1];
    const screen = LINKED_SCREENS.find((linked) => linked === name);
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
