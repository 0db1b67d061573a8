import { isTovrin } from '@/config/brand';
import { getBuildSetting } from '@/config/buildSettings';
import { mergedTranslator } from '@/localisation';
import { getLocaleForUrl } from '@/localisation/locale';

import { CMS_URL, MOBILE_STORE_KESTRINE, MOBILE_STORE_TOVRIN, OMNI_INVENTORY_BASE_URL } from './app';

const webStore = isTovrin() ? MOBILE_STORE_TOVRIN : MOBILE_STORE_KESTRINE;

/** URL in the brand's web store. `path` starts with the locale. */
function inWebStore(path: string): string | undefined {
  return webStore?.replace('{locale}', () => path);
}

const appStore = getBuildSetting('APP_STORE_URL');
const playStore = getBuildSetting('PLAY_STORE_URL');

/**
 * URL of an app in the App Store. `listing` is the name of the build setting that contains the app's part of the URL,
 * such as "kestrine/id1000000001".
 */
const appStoreAddress = (country: string, listing: string) =>
  `${appStore}/${country}/app/${getBuildSetting(listing)}?mt=8`;
const playStoreAddress = (applicationId: string) => `${playStore}/store/apps/details?id=${applicationId}`;

/** Pages of the apps in the App Store and on Google Play, by platform, country and brand. */
const LINK_MAP = {
  ios: {
    ca: {
      kst: appStoreAddress('ca', 'APP_STORE_LISTING_KESTRINE_CA'),
      tov: appStoreAddress('ca', 'APP_STORE_LISTING_TOVRIN_CA'),
    },
    us: {
      kst: appStoreAddress('us', 'APP_STORE_LISTING_KESTRINE_US'),
      tov: appStoreAddress('us', 'APP_STORE_LISTING_TOVRIN_US'),
    },
  },
  android: {
    ca: {
      kst: playStoreAddress('com.ostrell.kestrine.ca'),
      tov: playStoreAddress('com.ostrell.tovrin.ca'),
    },
    us: {
      kst: playStoreAddress('com.ostrell.kestrine.us'),
      tov: playStoreAddress('com.ostrell.tovrin.us'),
    },
  },
} as const;

/**
 * Complete URLs, and paths that the HTTP clients append to their base URLs. The caller replaces the placeholders in
 * curly brackets. Encode customer input with `pathSegment` first.
 */
export const URLS = {
  /** Home page of the brand's web store in the app's language. */
  WEB_ROOT: inWebStore(getLocaleForUrl()),
  PRIVACY: inWebStore(mergedTranslator.t('shopHome.privacyUrl')),
  FAQ: inWebStore(mergedTranslator.t('shopHome.faqUrl')),
  RESET_PASSWORD: inWebStore(`${getLocaleForUrl()}/account`),
  LINK_MAP,
  GET_DISTANCE: `${getBuildSetting('MAPS_URL')}/maps/api/distancematrix/json`,
  QAV_CDN: `${getBuildSetting('IMAGE_STORE_URL')}/images`,
  OMNI_INVENTORY_BASE_URL,

  // Integration gateway
  FORCE_UPDATE: '/check-for-update-mobile-app',

  // Older content pages. For home and category pages, the caller appends the locale.
  WAGTAIL_SHOPHOME_TOVRIN: `${CMS_URL}/pages/homepage_v2/TVR/`,
  WAGTAIL_SHOPHOME_KESTRINE: `${CMS_URL}/pages/homepage_v2/KST/`,
  WAGTAIL_CATEGORY_TOVRIN: `${CMS_URL}/pages/categorypage/TVR/`,
  WAGTAIL_CATEGORY_KESTRINE: `${CMS_URL}/pages/categorypage/KST/`,
  WAGTAIL_SYTE_TOVRIN: `${CMS_URL}/contents/syte-gallery/TVR/`,
  WAGTAIL_SYTE_KESTRINE: `${CMS_URL}/contents/syte-gallery/KST/`,

  // Identity provider
  LOYALTY_ENROLLMENT: '/data/v58.0/actions/custom/flow/Loyalty_New_Member_Enrollment',
  SFID_VERSION_OBJECT: '/data/v59.0/sobjects',
  SFID_REDIRECT_PATH: '/services/oauth2/echo',
  DELETE_ACCOUNT: '/data/v59.0/actions/custom/flow/Anonymize_Customer',
  CHECK_USER: '/apexrest/getUserProfileInfo',
  SET_PASSWORD: '/apexrest/setUserPassword',
  FORGOT_PASSWORD: 'apexrest/invokeForgetPasswordEmail/{email}',

  // Shopper login
  SFCC_AUTH: '/shopper/auth/v1/organizations/{organisation_id}/oauth2',
  SFCC_DELETE:
    '/customer/shopper-customers/v1/organizations/{organisation_id}/customers/{customerId}?siteId={channelId}',
  CC_REDIRECT_PATH: '/default/SLASCallback-RetrieveCode',
} as const;
