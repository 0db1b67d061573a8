import { logSocialEvent, logSocialPurchase } from '@/platform/socialAds';

import { safely } from './guard';

/** Event names of the social-ads service. */
export const SOCIAL_EVENTS = {
  FB_COMPLETEDREGISTRATION: 'fb_mobile_complete_registration',
  FB_VIEWEDCONTENT: 'fb_mobile_content_view',
  FB_SEARCHED: 'fb_mobile_search',
  FB_RATED: 'fb_mobile_rate',
  FB_COMPLETEDTUTORIAL: 'fb_mobile_tutorial_completion',
  FB_CONTACT: 'Contact',
  FB_CUSTOMIZEPRODUCT: 'CustomizeProduct',
  FB_DONATE: 'Donate',
  FB_FINDLOCATION: 'FindLocation',
  FB_SCHEDULE: 'Schedule',
  FB_STARTTRIAL: 'StartTrial',
  FB_SUBMITAPPLICATION: 'SubmitApplication',
  FB_SUBSCRIBE: 'Subscribe',
  FB_ADIMPRESSION: 'AdImpression',
  FB_ADCLICK: 'AdClick',
  FB_ADDEDTOCART: 'fb_mobile_add_to_cart',
  FB_ADDEDTOWISHLIST: 'fb_mobile_add_to_wishlist',
  FB_INITIATEDCHECKOUT: 'fb_mobile_initiated_checkout',
  FB_ADDEDPAYMENTINFO: 'fb_mobile_add_payment_info',
  FB_PRODUCTCATALOGUPDATE: 'fb_mobile_catalog_update',
  FB_ACHIEVEDLEVEL: 'fb_mobile_level_achieved',
  FB_UNLOCKEDACHIEVEMENT: 'fb_mobile_achievement_unlocked',
  FB_SPENTCREDITS: 'fb_mobile_spent_credits',
} as const;

export function facebookPushEvent(name: string): void {
  safely(name, () => logSocialEvent(name));
}

export function facebookPushEventPurchase(amount: number, currency: string): void {
  safely('purchase', () => logSocialPurchase(amount, currency));
}
