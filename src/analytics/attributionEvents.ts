/*
 * Starts the attribution SDK and turns views, list views, purchases and additions to the bag into
 * its events. The exported event functions pass their values to `send`, which logs failures
 * instead of passing them to the caller. For lists, product views and purchases, the caller
 * supplies finished values, whereas the add-to-cart event is built here from the line that the bag
 * holds for the added product.
 */
import { getBuildSetting } from '@/config/buildSettings';
import { getCurrency } from '@/config/country';
import { isiOS } from '@/constants/device';
import type { Basket, CartProductContent } from '@/domain/basket';
import { logAttributionEvent, startAttribution } from '@/platform/attribution';
import { LogService } from '@/runtime/LogService';
import { findLine } from '@/services/cart/basketLines';
import { getProductPrice } from '@/utilities/prices';

import { safely } from './guard';

/** Starts the attribution SDK. Logs errors and never throws. */
export function initializeAppsflyer(): void {
  const setting = (name: string) => getBuildSetting(name) ?? '';
  try {
    startAttribution({
      devKey: setting(isiOS() ? 'APPS_FLYER_IOS_DEV_KEY' : 'APPS_FLYER_ANDROID_DEV_KEY'),
      appId: setting(isiOS() ? 'APPS_FLYER_IOS_APP_ID' : 'APP_ID'),
      isDebug: false,
      onInstallConversionDataListener: true,
      onDeepLinkListener: true,
      timeToWaitForATTUserAuthorization: 10,
    });
  } catch (error) {
    LogService.error('AppsFlyer', 'Error while initializing  AppsFlyer', error);
  }
}

export const APPS_FLYER_EVENT_TYPES = {
  CONTENT_VIEW: 'af_content_view',
  LIST_VIEW: 'af_list_view',
  PURCHASE: 'af_purchase',
  ADD_TO_CART: 'af_add_to_cart',
} as const;

/**
 * Failures can come in two ways. `safely` handles an error thrown during the call, but a promise
 * rejects after `safely` has returned, so it needs its own `catch`.
 */
function send(name: string, values: object): void {
  safely(name, () => {
    logAttributionEvent(name, values).catch((error: unknown) =>
      LogService.error('AppsFlyer', `Error while sending ${name} event`, error),
    );
  });
}

interface ListViewValues {
  af_content_type?: string;
  /**
   * A product without an id keeps its place as undefined, so positions match the list on the
   * screen.
   */
  af_content_list: (string | undefined)[];
}

export function appsFlyerListViewEvent(values: ListViewValues): void {
  send(APPS_FLYER_EVENT_TYPES.LIST_VIEW, values);
}

interface ContentViewValues {
  af_price?: number;
  af_content_type?: string;
  af_content_id?: string;
  af_content?: string;
  af_currency: string;
}

export function appsFlyerContentViewEvent(values: ContentViewValues): void {
  send(APPS_FLYER_EVENT_TYPES.CONTENT_VIEW, values);
}

interface PurchaseValues {
  af_revenue: number;
  af_content_type: (string | undefined)[];
  /**
   * Runs parallel to `af_content_type` and `af_content`: the same index means the same purchased
   * item.
   */
  af_content_id: (string | undefined)[];
  af_content: (string | undefined)[];
  af_currency: string;
  af_quantity: number;
  af_receipt_id: string;
  af_order_id: string;
  /**
   * For a purchase, `reportPurchase` sets this to the same order value as `af_revenue`, not to a
   * price per piece.
   */
  af_price: number;
}

export function appsFlyerPurchaseEvent(values: PurchaseValues): void {
  send(APPS_FLYER_EVENT_TYPES.PURCHASE, values);
}

/** Reports a product that was added to the bag. Fallback values replace missing fields only, not "" and 0. */
export function appsFlyerAddToCartEvent(added: { basket: Basket; productToAdd: CartProductContent }): void {
  // The guard inside `send` starts too late for the lookup and the price calculation, so they need
  // this outer one.
  safely(APPS_FLYER_EVENT_TYPES.ADD_TO_CART, () => {
    const { basket, productToAdd } = added;
    const line = findLine(basket, productToAdd.productId);
    send(APPS_FLYER_EVENT_TYPES.ADD_TO_CART, {
      af_content_type: line?.c_className ?? 'content_type not found',
      af_content_id: line?.c_variationGroupId ?? 'content_id not found',
      af_content: line?.product_id ?? 'content not found',
      af_currency: getCurrency(),
      af_quantity: line?.quantity ?? 1,
      af_price: line ? getProductPrice(line) : 0,
    });
  });
}
