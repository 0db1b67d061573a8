import { getBuildSetting } from '@/config/buildSettings';

export { COUNTRY } from '@/config/country';

// --- Build settings. The remote configuration can't change these values.

/** "kestrine" or "tovrin". */
export const BRAND = getBuildSetting('PROJECT');
export const APP_NAME = getBuildSetting('APP_NAME');
export const CURRENT_APP_VERSION = getBuildSetting('CURRENT_APP_VERSION');
/** Base URLs of the mobile web stores. They contain the placeholder "{locale}". */
export const MOBILE_STORE_KESTRINE = getBuildSetting('MOBILE_STORE_KESTRINE');
export const MOBILE_STORE_TOVRIN = getBuildSetting('MOBILE_STORE_TOVRIN');
export const CMS_URL = getBuildSetting('CMS_URL');
export const OMNI_INVENTORY_BASE_URL = getBuildSetting('OMNI_INVENTORY_BASE_URL');

export const CA = 'CA';
export const US = 'US';

/** Number of products per page of a product list. */
export const PAGE_SIZE = 10;

// --- Languages and locales

export const FR = 'fr';
export const EN_CA = 'en_CA';
export const EN_US = 'en_US';
export const FR_CA = 'fr_CA';
export const I18n_EN_CA = 'en-CA';
export const I18n_EN_US = 'en-US';
export const I18n_FR_CA = 'fr-CA';

// --- Policy pages of the shop

export const FAQ = 'FAQ';
export const PRIVACY_POLICY = 'PRIVACY_POLICY';
export const RETURN_POLICY = 'RETURN_POLICY';
export const SHIPPING_POLICY = 'SHIPPING_POLICY';
export const TERMS_AND_CONDITIONS = 'TERMS_AND_CONDITIONS';

/** Values of `QAV.USER_TYPE` and of the loyalty status. */
export const USER_TYPES = {
  REGISTERED: 'REGISTERED',
  GUEST: 'GUEST',
  NON_LOYALTY: 'NON_LOYALTY',
} as const;

/** Keys of a store's opening hours, in display order. */
export const WEEK_DAYS = ['mon', 'tue', 'wed', 'thu', 'fri', 'sat', 'sun'] as const;

export const METERS_IN_MILES = 1609.34;
export const METERS_IN_KILOMETERS = 1000;

/** Default and minimum number of reviews per request. */
export const BAZAARVOICE_DEFAULT_LIMIT = 5;
/** The review service returns no reviews if more are requested. */
export const BAZAARVOICE_MAX_LIMIT = 100;

// --- Window sizes, in layout units

export const IPHONE_6_SCREEN_WIDTH = 375;
/** Screens of at least this height count as tall. */
export const IPHONE_X_SCREEN_HEIGHT = 812;
export const PHONE_HEIGHT = { SMALL: 667 } as const;

// --- Sizes in display order. The space before "L/XL" and "G/TG" is part of the names.

export const LETTER_SIZES_EN = ['XXS', 'XXS/XS', 'XS', 'XS/S', 'S', 'S/M', 'M', 'M/L', 'L', ' L/XL', 'XL'];
export const LETTER_SIZES_FR = ['TTP', 'TTP/TP', 'TP', 'TP/P', 'P', 'P/M', 'M', 'M/G', 'G', ' G/TG', 'TG'];
export const OTHER_SIZES_EN = ['O/S'];
export const OTHER_SIZES_FR = ['T/U'];
/** "00", and "0" to "50". */
export const NUMBER_SIZES = ['00', ...Array.from({ length: 51 }, (_, size) => String(size))];

// --- Orders, prices and products

/** Order statuses in the order history. */
export const ORDER_HISTORY = {
  PURCHASED: 'PURCHASED',
  IN_PROGRESS: 'IN_PROGRESS',
  SHIPPED: 'SHIPPED',
  CANCELLED: 'CANCELLED',
  RETURNED: 'RETURNED',
  READY_FOR_PICKUP: 'READY_FOR_PICKUP',
  PICKED_UP: 'PICKED_UP',
} as const;

/** Names of product lists in analytics. */
export const PRODUCT = {
  GA_SEARCH_RESULTS_LABEL: 'Search Results',
  GA_CATEGORY_PAGE_LABEL: 'Category Page',
} as const;

export const TypeOfPrices = {
  basePrice: 'basePrice',
  actualPrice: 'actualPrice',
  memberPrice: 'memberPrice',
  salePrice: 'salePrice',
  promoPrice: 'promoPrice',
} as const;

/** Ids of a product's variation attributes in the shop API. */
export const VariationAttributeId = { COLOR: 'color', LENGTH: 'length', SIZE: 'size' } as const;

export const GiftCardType = { Electronic: 'EGC', Physicial: 'CGC' } as const;

/** Texts that mean a price of 0, in lower case. */
export const FreePriceText = { Free: 'free', Gratuit: 'gratuit' } as const;
