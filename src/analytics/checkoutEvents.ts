/*
 * Reports the steps from the bag to the paid order: start of the checkout, shipping, payment and
 * purchase. Each step maps its own kind of line to GA4 items, where `withFallbacks` fills in
 * missing texts, and sends them with `logAnalyticsEvent`. The start and the purchase also go to
 * the visual search service, and the purchase to the attribution, social and experiment services
 * as well. The work runs inside `safely`, so that a failing report doesn't interrupt the checkout.
 */
import { getCurrency } from '@/config/country';
import { DEVICE_UNIQUE_ID } from '@/constants/device';
import type { Basket, CartProductContent } from '@/domain/basket';
import { getOrderTotal, linesOf } from '@/services/cart/basketLines';
import { getItemPrice, getUnitPrice } from '@/utilities/prices';

import { appsFlyerPurchaseEvent } from './attributionEvents';
import { logAnalyticsEvent } from './customEvents';
import { ExperimentEventKeys, flatten, trackExperiment } from './experiments';
import { type Ga4Item, reportablePrice, withFallbacks } from './ga4Item';
import { safely } from './guard';
import { facebookPushEventPurchase } from './socialEvents';
import { syteCheckoutComplete, syteCheckoutStart } from './visualSearch';

interface BegunCheckout {
  basket: Basket;
  rows: readonly CartProductContent[];
  sessionId?: string;
}

/** Reports that the customer has gone from the bag to the checkout. */
export function beginCheckoutEvent({ basket, rows, sessionId }: BegunCheckout): void {
  safely('begin_checkout', () => {
    const currency = getCurrency();
    const value = getOrderTotal(basket);
    const lines = linesOf(basket);
    syteCheckoutStart({ value, currency, lines, sessionId, userId: DEVICE_UNIQUE_ID });
    // For the price, `??` takes the first field that is present, even if it is 0. If
    // `reportablePrice` returns nothing for that field, `line.price` gets a second chance.
    logAnalyticsEvent('begin_checkout', {
      coupon: basket.coupon_items?.[0]?.code ?? '',
      currency,
      value,
      items: lines.map((line): Ga4Item => ({
        ...withFallbacks({
          item_brand: rows.find(({ productId }) => productId === line.product_id)?.brand,
          item_id: line.c_variationGroupId,
          item_name: line.product_name,
          item_category: line.c_departmentName,
          item_category2: line.c_className,
          item_category3: line.c_subClassName,
        }),
        price:
          reportablePrice(line.base_price ?? line.price ?? line.price_after_item_discount ?? line.c_listPrice) ??
          reportablePrice(line.price),
        quantity: line.quantity || 1,
      })),
    });
  });
}

/** A line of the bag, with the fields that the shipping event contains. */
interface ShippedLine {
  brand?: string;
  c_variationGroupId?: string;
  name?: string;
  departmentName?: string;
  className?: string;
  subClassName?: string;
  colorDescription?: string;
  quantity?: number;
  promotionPrice?: number;
  salePrice?: number;
  listPrice?: number;
}

/**
 * An omitted `value` is sent as 0 here, whereas `addPaymentInfoEvent` leaves a missing value
 * undefined.
 */
export function addShippingInfoEvent(
  lines: readonly ShippedLine[],
  shippingTier: string | undefined,
  value = 0,
  currency: string = getCurrency(),
): void {
  safely('add_shipping_info', () => {
    // The item's `quantity` is at least 1 for a line with 0 or no quantity, but `getUnitPrice`
    // receives the line's original quantity.
    const items = lines.map((line): Ga4Item => ({
      ...withFallbacks({
        item_brand: line.brand,
        item_id: line.c_variationGroupId,
        item_name: line.name,
        item_category: line.departmentName,
        item_category2: line.className,
        item_category3: line.subClassName,
        item_variant: line.colorDescription,
      }),
      price: reportablePrice(getUnitPrice(getItemPrice(line) ?? 0, line.quantity)),
      quantity: line.quantity || 1,
    }));
    logAnalyticsEvent('add_shipping_info', { shipping_tier: shippingTier, currency, value, items });
  });
}

interface PaymentInfo {
  /**
   * Null and undefined are both sent as an empty text.
   */
  paymentType?: string | null;
  lines: NonNullable<Basket['product_items']>;
  /** Subtotal. */
  value?: number;
  coupon?: string;
  /** The rows of the bag, which contain brand and colour of each line. */
  contents: readonly CartProductContent[];
  currency?: string;
}

export function addPaymentInfoEvent(payment: PaymentInfo): void {
  const { paymentType, lines, value, coupon, contents, currency = getCurrency() } = payment;
  safely('add_payment_info', () => {
    // Links lines and rows by product id with one pass over the rows. If two rows had the same id,
    // the last would win, while the search with `find` in `beginCheckoutEvent` takes the first.
    const contentOf = new Map(contents.map((content) => [content.productId, content]));
    const items = lines.map((line): Ga4Item => {
      // Undefined if the bag has no row for this line. The item is still sent, with fallback texts
      // for brand and colour.
      const content = contentOf.get(line.product_id);
      return {
        ...withFallbacks({
          item_brand: content?.brand,
          item_id: line.c_variationGroupId,
          item_name: line.product_name,
          item_category: line.c_departmentName,
          item_category2: line.c_className,
          item_category3: line.c_subClassName,
          item_variant: content?.productColor,
        }),
        price: reportablePrice(line.price),
        quantity: line.quantity || 1,
      };
    });
    logAnalyticsEvent('add_payment_info', { payment_type: paymentType ?? '', currency, items, value, coupon });
  });
}

interface PurchasedItem {
  /** Id of the product in the purchased colour. */
  id: string;
  /**
   * Sent to the attribution service as `af_content`.
   */
  skuId: string;
  name?: string;
  quantity: number;
  /** Price per piece. */
  price: number;
  /**
   * The id that analytics and attribution receive. `id` doesn't stand in for it: an item that has
   * just `id` is reported to analytics as "item_id not found".
   */
  item_id?: string;
  item_brand?: string;
  item_category?: string;
  item_category2?: string;
  item_category3?: string;
  item_variant?: string;
}

export interface Purchase {
  items?: readonly PurchasedItem[];
  /** Total price of the products. */
  value: number;
  shipping?: number;
  tax?: number;
  /** Order number. */
  transaction_id: string;
  coupon?: string;
  sessionId?: string;
  customerId?: string;
}

/**
 * A quantity of 0 becomes 1 in the analytics item, whereas the attribution event adds up the
 * original quantities.
 */
const purchasedItem = (item: PurchasedItem): Ga4Item => ({
  ...withFallbacks({
    item_name: item.name,
    item_id: item.item_id,
    item_brand: item.item_brand,
    item_category: item.item_category,
    item_category2: item.item_category2,
    item_category3: item.item_category3,
    item_variant: item.item_variant,
  }),
  price: reportablePrice(item.price),
  quantity: item.quantity || 1,
});

/** Reports a paid order to several services. If one service fails, the others still get the report. */
export function purchaseEvent(purchase: Purchase): void {
  safely('purchase', () => reportPurchase(purchase));
}

function reportPurchase(purchase: Purchase): void {
  // The empty default serves the calls that map or sum the items. The record below reads
  // `purchase.items` instead, so that missing items stay undefined and don't turn into an empty
  // list.
  const { items = [], value, transaction_id: orderId, sessionId, customerId } = purchase;
  const currency = getCurrency();
  const record = {
    currency,
    transaction_id: orderId,
    coupon: purchase.coupon,
    value,
    shipping: purchase.shipping,
    tax: purchase.tax,
    items: purchase.items?.map(purchasedItem),
  };

  // The three lists have one entry per item, in the same order. Quantities of 1, 2 and 1 give an
  // `af_quantity` of 4, although there are three entries.
  appsFlyerPurchaseEvent({
    af_revenue: value,
    af_content_type: items.map((item) => item.item_category2),
    af_content_id: items.map((item) => item.item_id),
    af_content: items.map((item) => item.skuId),
    af_currency: currency,
    af_quantity: items.reduce((sum, { quantity }) => sum + quantity, 0),
    af_receipt_id: orderId,
    af_order_id: orderId,
    af_price: value,
  });
  logAnalyticsEvent('purchase', record);
  facebookPushEventPurchase(value, currency);
  // Needs its own guard: an error here would otherwise end `reportPurchase`, and the experiment
  // event below would be lost. The attribution and analytics functions called above already guard
  // themselves.
  safely('checkout_complete', () =>
    syteCheckoutComplete({ orderId, value, currency, items, sessionId, userId: customerId }),
  );
  // `flatten` turns the nested record into single-level keys, so the quantity of the second item
  // becomes `items.1.quantity`.
  safely('experiment purchase', () => trackExperiment(ExperimentEventKeys.purchase, flatten(record)));
}
