import { campaignDetails, INFORMATION_EVENT } from '@/analytics/events';
import { NAV, TAB } from '@/constants/navigation';
import { NavigationService } from '@/routing/NavigationService';
import { LogService } from '@/runtime/LogService';
import type { AppThunk } from '@/store';
import { loggedIn } from '@/store/authentication/loginStatus';
import { fetchProduct } from '@/store/PDP';
import { saveOpenedSku } from '@/store/recommendations';

import { addressForLog } from './addressForLog';
import { loadLinkedCategory, openLinkedList } from './linkedList';
import { startOpening, whileOpening } from './newestOpening';
import { whenAppIsReady } from './whenAppIsReady';

/** The fields of a push message that the app reads. */
export interface PushPayload {
  utm_campaign?: unknown;
  utm_medium?: unknown;
  utm_source?: unknown;
  /** The link to open. */
  _od?: unknown;
  [field: string]: unknown;
}

const textOf = (value: unknown) => (typeof value === 'string' ? value : '');

/** Handles a tap on a push message: reports its campaign to analytics and opens its link. */
export function processPushNotification(payload?: PushPayload | null): AppThunk {
  return (dispatch) => {
    const campaign = textOf(payload?.utm_campaign);
    if (campaign) {
      campaignDetails(INFORMATION_EVENT.CAMPAIGN_DETAILS.CLICKED.PUSH_NOTIFICATION, {
        medium: textOf(payload?.utm_medium) || 'sfmc_push',
        source: textOf(payload?.utm_source) || 'app',
        campaign,
      });
    }
    const link = textOf(payload?._od);
    if (link) void whileOpening(dispatch(deepLinkFromPushNotification(link)));
  };
}

export function deepLinkFromPushNotification(link: string): AppThunk<Promise<void>> {
  return async (dispatch, getState) => {
    LogService.info('Push Notifications', 'deeplinking to:', addressForLog(link));
    const isNewest = startOpening();
    await whenAppIsReady();
    if (!isNewest()) return;

    const productId = /\/product\/(\w+)/.exec(link)?.[1];
    const categoryId = /\/category\/([\w-]+)/.exec(link)?.[1];
    if (productId) {
      void dispatch(
        fetchProduct({
          productId,
          storeInPocket: true,
          navigation: NavigationService,
        }),
      );
      dispatch(saveOpenedSku({ productId }));
    } else if (categoryId) {
      await dispatch(openLinkedList(TAB.SHOP));
      if (isNewest()) await dispatch(loadLinkedCategory(TAB.SHOP, categoryId));
    } else if (/\/screen\/[\w-]+/.test(link)) {
      if (loggedIn(getState())) NavigationService.navigate(NAV.STACKS.CART_STACK, { screen: NAV.KEYS.CART });
      // Guests have no bag: open the sign-in.
      else NavigationService.navigate(NAV.STACKS.LOGIN_STACK, { screen: NAV.KEYS.AUTH });
    } else {
      NavigationService.navigate(NAV.KEYS.HOME);
    }
  };
}
