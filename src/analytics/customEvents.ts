/*
 * Gives the app's screens one function per kind of custom event, which arranges the arguments
 * under the parameter names of the analytics service. The events all pass through
 * `logAnalyticsEvent`, whose guard keeps a failing service from disturbing the caller. Many of
 * them also include the fields from `common`. Where these are spread matters: whatever comes later
 * in the object replaces an earlier field of the same name.
 */
import { getBrandForDisplay } from '@/config/brand';
import { isiOS } from '@/constants/device';
import type { Product } from '@/domain/product';
import { logEvent, setUserId } from '@/platform/analyticsService';
import { deviceId, model } from '@/platform/device';

import { safely } from './guard';
import { facebookPushEvent, SOCIAL_EVENTS } from './socialEvents';

/** Names of the app's custom events. */
export const INFORMATION_EVENT = {
  FROM_PRODUCT: {
    DETAILS: 'expand_product_details',
    SIZE_CHART: 'expand_size_and_fit',
    FIND_IN_STORE: 'expand_find_in_store',
    WRITE_REVIEW: 'write_review',
    SUBMIT_REVIEW: 'submit_review',
    LOAD_MORE_REVIEW: 'load_review',
    TRANSLATE_REVIEW: 'translate_review',
    SORT_REVIEW: 'sort_review',
    PHOTO_CAROUSEL_REVIEW: 'photo_carousel_review',
    PHOTO_CAROUSEL_BROWSE: 'photo_carousel_browse',
  },
  SHOP_AND_SUBCATEGORIES_LISTS: { CATEGORY_STORIES: { SWIPE: 'Shop_CategoryStoriesSwiped' } },
  HOMEPAGE: { CLICKED: { PRODUCT: 'HOME_ProductClicked' } },
  CAMPAIGN_DETAILS: { CLICKED: { PUSH_NOTIFICATION: 'Push_Notification' } },
  LOGIN: { LOGIN: 'login' },
  CHECKOUT: { ADD_SHIPPING_ADDRESS: 'Shipping address' },
} as const;

type Params = Record<string, unknown>;

/** Sends an event to the analytics service. Never throws. */
export function logAnalyticsEvent(name: string, params?: object): void {
  // The event's name also serves as the label for `safely`.
  safely(name, () => logEvent(name, params));
}

/**
 * A function and not a constant, so the brand is read when an event is sent and not when the
 * module loads.
 */
const common = () => ({ brand: getBrandForDisplay(), metric1: 1 });

export function analyticsSimpleEventRaised(name: string): void {
  logAnalyticsEvent(name, common());
}

/**
 * `common` comes last, so a caller can't replace the brand: `{ method: 'Email', brand: 'other' }`
 * is sent with the build's brand and `metric1: 1`.
 */
export function analyticsOptionsEventRaised(name: string, options: Params): void {
  logAnalyticsEvent(name, { ...options, ...common() });
}

export function analyticsPDProductClickOnInformation(name: string, itemId: string): void {
  logAnalyticsEvent(name, { item_id: itemId, ...common() });
}

/**
 * Without a product, the event is still sent, and its three item fields are undefined.
 */
export function analyticsReviewActionsRelatedEvents(
  name: string,
  product?: Partial<Pick<Product, 'id' | 'name' | 'primaryCategoryId'>> | null,
): void {
  logAnalyticsEvent(name, {
    ...common(),
    item_id: product?.id,
    item_name: product?.name,
    item_category: product?.primaryCategoryId,
  });
}

export function analyticsReviewRelatedEvent(name: string, itemId: string): void {
  logAnalyticsEvent(name, { ...common(), item_id: itemId });
}

export function analyticsReviewSortEvent(name: string, sortType: string): void {
  logAnalyticsEvent(name, { ...common(), sort_type: sortType });
}

/**
 * Sends the same parameters twice, first under the fixed name `campaign_details` and then under
 * the caller's name.
 */
export function campaignDetails(name: string, campaign: { medium: string; source: string; campaign: string }): void {
  logAnalyticsEvent('campaign_details', campaign);
  logAnalyticsEvent(name, campaign);
}

/**
 * Here, 'user id' is just a label for the guard, not the name of an event. A null id is passed on
 * to the service as it is.
 */
export function setUserAnalytics(userId: string | null): void {
  safely('user id', () => setUserId(userId));
}

/**
 * The path is sent as `page_title`, so look for it under that name in reports.
 */
export function trackScreenView(view: { screen_name: string; screen_class?: string; pagePath?: string }): void {
  logAnalyticsEvent('screen_view', {
    screen_name: view.screen_name,
    screen_class: view.screen_class,
    page_title: view.pagePath,
  });
}

/**
 * The search term goes to the analytics service only. The social service learns that a search took
 * place, but not what for.
 */
export function searchEvent(searchTerm: string): void {
  logAnalyticsEvent('search', { search_term: searchTerm });
  facebookPushEvent(SOCIAL_EVENTS.FB_SEARCHED);
}

/** Reports shared content. `method` is the app chosen in the share sheet, if the operating system reports it. */
export function shareEvent(contentType: string, itemId: string, method?: string): void {
  logAnalyticsEvent('share', { content_type: contentType, item_id: itemId, method });
}

export function analyticsSignUpEvent(method: string): void {
  logAnalyticsEvent('sign_up', { method });
}

/**
 * Adds the brand itself instead of using `common`, so this event has no `metric1`. The first three
 * arguments are passed on unchanged, whatever their type.
 */
export function analyticsBopis(
  coverage: unknown,
  availability: unknown,
  selected: unknown,
  transactionId: string,
): void {
  logAnalyticsEvent('bopis_analytics', {
    coverage,
    availability,
    selected,
    transaction_id: transactionId,
    brand: getBrandForDisplay(),
    deviceModel: model,
    modelName: isiOS() ? 'iOS' : 'android',
    deviceId,
  });
}

/**
 * Unlike in `analyticsOptionsEventRaised`, the caller's fields come last here. An `extra` with
 * `brand`, `metric1` or `categoryId` therefore replaces the value set before it.
 */
export function analyticsCategoryRelatedEvents(
  name: string,
  categoryName: string,
  categoryId: string,
  extra?: Params,
): void {
  logAnalyticsEvent(name, { categoryName, categoryId, ...common(), ...extra });
}

export function analyticsHomePageWidgetsEvents(name: string, widgetName: string, widgetAction: string): void {
  logAnalyticsEvent(name, { widgetName, widgetAction, ...common() });
}

/**
 * The fields may hold anything, even undefined, but none can be omitted, so each caller has to
 * decide on a value for all five.
 */
interface CarouselPress {
  actionTarget: unknown;
  actionType: unknown;
  rank: unknown;
  itemId: unknown;
  hasEmbeddedText: unknown;
}

export function analyticsHomePageCarouselEvents(name: string, press: CarouselPress): void {
  logAnalyticsEvent(name, {
    actionTarget: press.actionTarget,
    actionType: press.actionType,
    // Misspelt, but existing reports use this name.
    carouseRank: press.rank,
    panel_carousel_item_id: press.itemId,
    has_embedded_text: press.hasEmbeddedText,
    ...common(),
  });
}

/**
 * `||` also replaces 0, so a sale price of 0 is sent as an empty text, the same as a missing
 * `sku`. A missing name or id stays undefined instead.
 */
export function analyticsProductClickOnInformation(
  name: string,
  product: { productName?: string; productId?: string },
  sku?: { salePrice?: number; colorDescription?: string },
): void {
  logAnalyticsEvent(name, {
    productName: product.productName,
    productId: product.productId,
    productPrice: sku?.salePrice || '',
    productVariant: sku?.colorDescription || '',
    ...common(),
  });
}

export function analyticsSortingApplied(name: string, sortBy: string): void {
  logAnalyticsEvent(name, { ...common(), sortBy });
}

/**
 * Sent without brand and `metric1`, unlike the sorting event above.
 */
export function analyticsIconClickedWithNotifications(name: string, amountOfNotifications: number): void {
  logAnalyticsEvent(name, { amountOfNotifications });
}

/** Sends an event. `_action` and `_label` are not sent. */
export function trackEvent(name: string, _action?: string, _label?: string, params?: Params): void {
  // `params` is the fourth argument, so callers without an action and a label must pass undefined
  // for both.
  logAnalyticsEvent(name, params);
}
