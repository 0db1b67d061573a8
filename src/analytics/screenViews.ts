import { getBrand } from '@/config/brand';
import { getCountry } from '@/config/country';
import { KEYS, type Tab } from '@/constants/navigation';
import { QAV } from '@/runtime/QAV';

import { logAnalyticsEvent } from './customEvents';
import { facebookPushEvent, SOCIAL_EVENTS } from './socialEvents';

/** Screen names in analytics events. */
export const SCREEN_NAME = {
  ABOUT_PARVELA: 'AboutParvelaScreen',
  ADDRESS_VALIDATION: 'AddressValidationScreen',
  ANDROID_PHONE_SETTING: 'AndroidPhoneSettingScreen',
  ACCOUNT_SETTINGS: 'AccountSettingsScreen',
  BADGE_DETAILS_POPUP: 'BadgeDetailsPopUp',
  CATEGORY: 'ShopScreen',
  CHECKOUT_LOADER: 'CheckoutLoaderScreen',
  CHECKOUT_PAYMENT: 'CheckoutPaymentScreen',
  CHECKOUT_SHIPPING: 'CheckoutShippingScreen',
  CHECKOUT_SUCCESS: 'CheckoutSuccessScreen',
  CHECKOUT_ADDRESS: 'CheckoutAddressScreen',
  COUPON_DETAILS: 'CouponDetailsPopUp',
  CREDIT_CARD_SECTION: 'CreditCardSection',
  ERECEIPT_POPUP: 'eReceiptPopUp',
  EGIFT_CARD: 'EGiftcardScreen',
  EXTERNAL_URL_SCREEN: 'ExternalUrlScreen',
  FILTER_PLP: 'PLPFilterScreen',
  GUEST: 'GuestScreen',
  HELP: 'HelpScreen',
  HOME: 'HomeScreen',
  NO_STORES_FOUND: 'NoStoresFoundScreen',
  OFFER_WALLET: 'OfferWalletScreen',
  ORDER_SUMMARY: 'OrderSummaryScreen',
  PHYSICAL_GIFT_CARD: 'PhysicalGiftcardScreen',
  PLP: 'PLPScreen',
  PLP_FILTER: 'PLPFilterScreen',
  PRODUCT: 'ProductScreen',
  PROFILE: 'ProfileScreen',
  REWARDS_AND_BENEFIT: 'RewardsAndBenefitScreen',
  SIZE_CHART: 'SizeChartScreen',
  TAG_SCANNER: 'TagScannerScreen',
  SORT_PLP: 'CategorySortScreen',
  STORE_LOCATOR_CITY: 'StoreLocatorCityScreen',
  STORE_LOCATOR_COUNTRY: 'StoreLocatorCountryScreen',
  STORE_LOCATOR_STORE_LIST: 'StoreLocatorStoreListScreen',
  STORE_LOCATOR_PROVINCE: 'StoreLocatorProvinceScreen',
  PARVELA_ONBOARDING_PROFILE: 'ParvelaOnboardingProfileScreen',
  SUBCATEGORY: 'SubCategoryScreen',
  WISHLIST: 'WishListScreen',
} as const;

// --- Page path

/** The current category of each tab. */
interface CategoryNavigation extends Record<Tab, { categoryName: string }> {
  currentTab: Tab;
}

const PRODUCT_ROUTES: string[] = [SCREEN_NAME.PRODUCT, KEYS.PRODUCT_PDP];
const CATEGORY_ROUTES: string[] = [SCREEN_NAME.CATEGORY, KEYS.CATEGORY, KEYS.SHOP_SUBCATEGORIES, SCREEN_NAME.PLP];

/** Path of a screen, such as "HomeScreen | CategoryScreen: Dresses | ProductPage: Wrap dress | kestrine-CA". */
export function getAnalyticsScreenPath(
  routes: readonly { name: string }[],
  categories: CategoryNavigation,
  productName = '',
  topCategoryName = '',
): string {
  const categoryName = categories[categories.currentTab].categoryName || topCategoryName;
  const names = routes.map(({ name }) => {
    if (PRODUCT_ROUTES.includes(name)) return `${name}: ${productName}`;
    if (CATEGORY_ROUTES.includes(name)) return `${name}: ${categoryName}`;
    return name;
  });
  return [...names, `${getBrand()}-${getCountry()}`].join(' | ');
}

// --- Screen views

/** Reports a screen view from code outside screens. */
export function screenViewEvent(screenName: string): void {
  logAnalyticsEvent('screen_view', { screen_name: screenName });
}

/** Older name of `screenViewEvent`. */
export const analyticsScreenView = screenViewEvent;

// --- Steps of forms

export const TRACKED_FORMS = {
  PERSONAL_INFO_FORM: 'PersonalInfoScreen Form',
  ONBOARDING_PERSONAL_INFO_FORM: 'ParvelaOnboardingProfileScreen Form',
  CREDIT_CARD_FORM: 'NewCreditCardScreen Form',
  E_GIFT_CARD_FORM: 'EGiftcardScreen Form',
  EMAIL_WISHLIST_FORM: 'EmailWishlistScreen Form',
} as const;

export const STEPS = {
  STEP_ONE: 'Step One',
  STEP_TWO: 'Step Two',
  STEP_THREE: 'Step Three',
  STEP_FOUR: 'Step Four',
  STEP_FIVE: 'Step Five',
  STEP_SIX: 'Step Six',
  STEP_SEVEN: 'Step Seven',
  STEP_EIGHT: 'Step Eight',
  STEP_NINE: 'Step Nine',
  STEP_TEN: 'Step Ten',
  COMPLETE: 'COMPLETE',
  ERROR: 'ERROR',
} as const;

const COMPLETION_EVENTS: Record<string, string> = {
  [TRACKED_FORMS.ONBOARDING_PERSONAL_INFO_FORM]: SOCIAL_EVENTS.FB_COMPLETEDREGISTRATION,
  [TRACKED_FORMS.PERSONAL_INFO_FORM]: SOCIAL_EVENTS.FB_COMPLETEDREGISTRATION,
  [TRACKED_FORMS.CREDIT_CARD_FORM]: SOCIAL_EVENTS.FB_ADDEDPAYMENTINFO,
  [TRACKED_FORMS.E_GIFT_CARD_FORM]: SOCIAL_EVENTS.FB_ADDEDPAYMENTINFO,
};

/** Reports a step of a form as a screen view. */
export function analyticsFormStepsEvent(formName: string, step?: string): void {
  if (!step) return;
  const current = `${formName} ${step}`;
  const steps = QAV.CUSTOM_DIMENSIONS.FORM_STEP;
  steps.PREVIOUS = steps.CURRENT;
  steps.CURRENT = current;
  screenViewEvent(current);
  const completion = COMPLETION_EVENTS[formName];
  if (step === STEPS.COMPLETE && completion) facebookPushEvent(completion);
}
