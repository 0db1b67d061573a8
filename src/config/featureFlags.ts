import { os } from '@/platform/os';

import { getBuildSetting } from './buildSettings';
import { COUNTRY } from './country';

/** Feature flags by name. */
export type FlagMap = Readonly<Record<string, boolean | undefined>>;

export const FeatureFlags = {
  ProductBadges: 'FF_PRODUCT_BADGES',
  Chatbot: 'FF_CHATBOT',
  Videos_PDP: 'FF_VIDEOS_PDP',
  AppReviews: 'FF_APP_REVIEWS',
  CodePush: 'FF_CODEPUSH',
  ShopTheLook: 'FF_SHOP_THE_LOOK',
  SmsSubscriptionSignUp: 'FF_SMS_SIGNUP',
  SmsSubscriptionCheckout: 'FF_SMS_CHECKOUT',
  HeartCount: 'FF_HEART_COUNT',
  HeartCountSort: 'FF_HEART_COUNT_SORT',
  ShopStories: 'FF_SHOP_STORIES',
  ServiceCloudContactUsForm: 'FF_SERVICE_CLOUD_CONTACT_US',
  ServiceCloudChat: 'FF_SERVICE_CLOUD_CHAT',
  MarketingCloudInteractionStudio: 'FF_MARKETING_CLOUD_INTERACTION_STUDIO',
  AdyenPayPal: 'FF_ADYEN_PAYPAL',
  AdyenKlarna: 'FF_ADYEN_KLARNA',
  AdyenApplePay: 'FF_ADYEN_APPLE_PAY',

  // Always on: `store/featureFlags` overrides the remote values of these flags.
  LoyaltyVersion2: 'FF_LOYALTY_V2',
  GoogleLogin: 'FF_GOOGLE_LOGIN',
  GoogleLoginAndroid: 'FF_GOOGLE_LOGIN_ANDROID',

  // These flags have no effect. To switch off a payment method, use its `Adyen…` flag above.
  PayPal: 'FF_PAYPAL',
  Klarna: 'FF_KLARNA',
  ApplePay: 'FF_APPLE_PAY',
  WishlistEmail: 'FF_EMAIL_WISHLIST',
  ProductShare: 'FF_PRODUCT_SHARE',
  ShareWishlist: 'FF_WISHLIST_SHARE',
  LoyaltyPopup: 'FF_LOYALTY_POPUP',
  CheckoutAddressValidation: 'FF_CHECKOUT_ADDRESS_VALIDATION',
  NewPdp: 'FF_NEW_PDP',
  GenderField: 'FF_GENDER',
  ShowQuickProfileAfterLoginWithApple: 'FF_SHOW_QUICK_PROFILE_AFTER_LOGIN_WITH_APPLE',
} as const;

const BRAND = (getBuildSetting('APP_NAME') ?? '').toUpperCase();

export const SyteFeatureFlag = `FF_SYTE_${BRAND}_${COUNTRY}`;
export const BazaarvoiceReviewsFeatureFlag = `FF_BAZAARVOICE_REVIEWS_${BRAND}_${COUNTRY}`;
export const NotifyMeFeatureFlag = `FF_NOTIFY_ME_${BRAND}_${COUNTRY}`;
export const BopisFeatureFlag = `FF_BOPIS_${COUNTRY}`;
export const PickUpInStoreFeatureFlag = `FF_PICKUPINSTORE_${COUNTRY}`;

// Only `store/older` reads these flags. They change no screen.
export const SytePopupFeatureFlag = `FF_SYTE_POPUP_${BRAND}_${COUNTRY}`;
export const EnableWishlistInCartFeatureFlag = `FF_ENABLE_WISHLIST_IN_CART_${COUNTRY}`;

// These flags have no effect.
export const NotifyMeToastFeatureFlag = `FF_NOTIFY_ME_TOAST_${BRAND}_${COUNTRY}`;
export const OneClickCheckoutFeatureFlag = `FF_ONE_CLICK_CHECKOUT_${COUNTRY}`;
export const KlarnaFeatureFlag = `FF_KLARNA_${COUNTRY}`;

/**
 * Whether a feature is on for all platforms or for this one. A flag for one platform (`NAME_IOS`) can only switch a
 * feature on: if it is false, the general flag still applies.
 */
export function isFeatureActive(flags: FlagMap, name: string): boolean {
  return flags[`${name}_${os.toUpperCase()}`] === true || flags[name] === true;
}
