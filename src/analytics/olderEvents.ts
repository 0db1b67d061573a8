/*
 * Builds events about filters, searches, additions to the bag, sharing and button clicks, and
 * hands them to `logAnalyticsEvent`. Filter, search and onboarding events first pass through
 * `logWithDimensions`, which merges in the global dimensions held by `QAV`; the others go out with
 * just their own fields. Searches and one of the two bag events are also pushed to Facebook. The
 * functions return nothing and keep no state, so they can be called in any order.
 */
import { getBrandForDisplay } from '@/config/brand';
import { Currencies, getCurrency } from '@/config/country';
import type { BasketLine } from '@/domain/basket';
import { QAV } from '@/runtime/QAV';

import { logAnalyticsEvent } from './customEvents';
import { withFallbacks } from './ga4Item';
import { facebookPushEvent, SOCIAL_EVENTS } from './socialEvents';

/** Names of older events. The app no longer sends them. */
const EVENT_NAMES = {
  SEARCH: 'Search',
  ONBOARDING: 'Onboarding',
  FILTER: 'Filter',
  SHARE_WISHLIST: 'Share Wishlist',
  ADD_PRODUCT_TO_CART: 'Add Product To Cart',
  REMOVE_PRODUCT_FROM_CART: 'Remove Product From Cart',
  ADD_TO_WISHLIST_FROM_CART: 'Add To Wishlist From Cart',
  SIGN_IN: 'Sign In',
  FACEBOOK_SIGN_IN: 'Facebook Sign In',
  SIGN_IN_ERROR: 'Sign In Error',
  REGISTER: 'Register',
  INITIATE_FORM: 'Initiate Form',
  COMPLETE_FORM: 'Complete Form',
  FORM_STEPS: 'Form Steps',
  CHECKOUT_OPTIONS_GIFT: 'Checkout Options Is Gift',
  CHECKOUT_OPTIONS_SHIPPING: 'Checkout Options Shipping Method',
  CHECKOUT_OPTIONS_PAYMENT: 'Checkout Options Payment Method',
  FIND_IN_STORE: 'Find In Store',
  PAYMENT_GIFT_CARD: 'Gift Card',
  PAYMENT_UNSAVED_CREDIT_CARD: 'Unsaved Credit Card',
  PAYMENT_SAVED_CREDIT_CARD: 'Saved Credit Card',
  WITH_GIFT_CARD: 'With Gift Card',
  WITHOUT_GIFT_CARD: 'Without Gift Card',
  FORM_STEP_COMPLETE: 'Form Step Complete',
  INITIATE_SEARCH: 'Initiate Search',
  SEARCH_RESULTS: 'Search Results',
  SEARCH_DROPDOWN_CLICK: 'Dropdown Click',
  SEARCH_RESULTS_CLICK: 'Search Results Click',
  ADDRESS_FORM: 'Address Form',
} as const;

/** Sends an event together with the custom dimensions of customer and device. */
function logWithDimensions(name: string, params?: Record<string, unknown>): void {
  // The dimensions are read at the moment of sending. `params` comes last, so a field of the event
  // replaces a dimension of the same name.
  logAnalyticsEvent(name, { ...QAV.CUSTOM_DIMENSIONS.GLOBAL, ...params });
}

export function analyticsGeolocationOptInStatusEvent(_label?: string): void {
  logWithDimensions(EVENT_NAMES.ONBOARDING);
}

interface Option {
  id: string;
  name: string;
}

/**
 * Joins the names in the order of `offered`, not in the order of choice. With Red (1) and Blue (2)
 * on offer, the ids ['2', '1'] give 'Red-Blue'. Ids that aren't on offer are dropped, and an empty
 * choice gives an empty string.
 */
const chosenNames = (offered: readonly Option[], ids: readonly string[]) =>
  offered
    .filter(({ id }) => ids.includes(id))
    .map(({ name }) => name)
    .join('-');

export function analyticsFilterEvent(
  selection: { color: readonly string[]; size: readonly string[]; sort?: string },
  offered: { colors: readonly Option[]; sizes: readonly Option[] },
): void {
  logWithDimensions(EVENT_NAMES.FILTER, {
    filterColor: chosenNames(offered.colors, selection.color),
    filterSize: chosenNames(offered.sizes, selection.size),
    filterSort: selection.sort,
  });
}

function logSearch(searchTerm: string, searchType: string, results: number): void {
  // The count is sent as text: 12 results become '12'.
  logWithDimensions(EVENT_NAMES.SEARCH, { searchTerm, searchType, numberOfSearchResults: String(results) });
  // Facebook learns just that a search took place; the term and the count aren't passed on.
  facebookPushEvent(SOCIAL_EVENTS.FB_SEARCHED);
}

export function analyticsSearchCompleteEvent(searchTerm: string, results: number): void {
  logSearch(searchTerm, 'Search', results);
}

/**
 * Reports a fixed count of 1, for the one suggestion pressed. The label and the detail don't reach
 * the event.
 */
export function analyticsSearchDropDownPressEvent(_label: string, _detail: string, searchTerm: string): void {
  logSearch(searchTerm, 'Type Ahead', 1);
}

export function analyticsSearchResultsPressEvent(_label: string, _detail: string, searchTerm: string): void {
  logSearch(searchTerm, 'Search Result', 1);
}

/**
 * Takes its values from the caller as they are, without fallback texts. Unlike
 * `analyticsLineAddedEvent`, it sends no quantity and also notifies Facebook.
 */
export function analyticsProductAddToCartEvent(
  itemName: string,
  itemId: string,
  value: number,
  itemVariant: string,
): void {
  logAnalyticsEvent('add_to_cart', {
    currency: Currencies.CAD,
    value,
    items: [
      {
        item_brand: getBrandForDisplay(),
        item_category: 'item_category',
        item_id: itemId,
        item_list_id: '1',
        item_list_name: 'item_list_name',
        item_name: itemName,
        item_variant: itemVariant,
      },
    ],
  });
  facebookPushEvent(SOCIAL_EVENTS.FB_ADDEDTOCART);
}

/** Reports that one piece of a product was added to the bag. `line` is the product's line in the bag. */
export function analyticsLineAddedEvent(line: Partial<BasketLine> = {}): void {
  const { price } = line;
  // The price stays out of `withFallbacks`, so a missing price remains undefined and a price of 0
  // remains 0 instead of turning into a text. A missing colour, in contrast, is sent as
  // 'item_variant not found'. With no line at all, this happens to all fields taken from it.
  const item = withFallbacks({
    item_id: line.c_variationGroupId,
    item_name: line.product_name,
    item_brand: getBrandForDisplay(),
    item_category: line.c_departmentName,
    item_category2: line.c_className,
    item_category3: line.c_subClassName,
    item_variant: line.c_refinement_color,
  });
  // The quantity is 1 even if the line holds more pieces, since the event is about the one just
  // added. `value` therefore equals the price of a single piece.
  logAnalyticsEvent('add_to_cart', {
    currency: getCurrency(),
    value: price,
    items: [{ ...item, price, quantity: 1 }],
  });
}

export function analyticsProductShareEvent(
  product: { productName?: string; productId?: string },
  sku?: { salePrice?: number; colorDescription?: string },
): void {
  // Without a `sku`, price and variant are empty strings. A sale price of 0 also becomes an empty
  // string, because `||` replaces any falsy value.
  const shared = {
    name: product.productName,
    id: product.productId,
    price: sku?.salePrice || '',
    brand: getBrandForDisplay(),
    variant: sku?.colorDescription || '',
  };
  logAnalyticsEvent('shareProduct', { ecommerce: { click: { products: [shared] } } });
}

export function analyticsButtonClickEvent(_buttonName: string): void {
  logAnalyticsEvent('buttonClick', { ecommerce: {} });
}
