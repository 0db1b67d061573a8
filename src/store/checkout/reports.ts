import { addPaymentInfoEvent, type Purchase, purchaseEvent } from '@/analytics/checkoutEvents';
import { analyticsBopis } from '@/analytics/customEvents';
import { withFallbacks } from '@/analytics/ga4Item';
import { safely } from '@/analytics/guard';
import { AttentiveService } from '@/analytics/smsMarketing';
import { ShippingMethods } from '@/constants/shipping';
import type { ShopOrder } from '@/domain/order';
import { getAmountOfProductsInBasket, linesOf } from '@/services/cart/basketLines';
import { getPaidLinePrice, getUnitPrice } from '@/utilities/prices';

import type { RootState } from '..';
import type { StoreAccess } from '../cart/operation';
import { productsContent } from '../cart/rows';
import { marketingCloudPurchaseEvent } from '../marketingCloud';
import { triggerMetricEvent } from '../siteSpect';

/** A payment that the shop has accepted, with the order from its response. */
export interface AcceptedPayment {
  paymentType?: string;
  order: ShopOrder;
}

/**
 * Reports a paid order and each of its payments. Call this function once per order, while the store still contains the
 * ordered bag. Never throws, since a failed report must not affect the customer.
 */
export function reportOrder(store: StoreAccess, order: ShopOrder, payments: readonly AcceptedPayment[]): void {
  safely('purchase', () => reportPayments(store.getState(), payments));
  reportToJourneys(store, order);
  reportDetails(store, order);
}

/** Reports the purchase to the marketing journeys. Otherwise they keep reminding the customer of a full bag. */
export function reportToJourneys({ dispatch }: Pick<StoreAccess, 'dispatch'>, order: ShopOrder): void {
  safely('journey purchase', () => {
    const { order_no: orderId, order_total: totalValue = 0 } = order;
    const products = linesOf(order).map((line) => ({
      _id: line.c_variationGroupId ?? '',
      name: line.product_name,
      quantity: line.quantity,
      price: getPaidLinePrice(line),
    }));
    void dispatch(marketingCloudPurchaseEvent({ orderId, products, totalValue }));
  });
}

/**
 * Reports the purchase to text message marketing and to the running experiment. Also reports whether the customer
 * chose store pickup.
 */
export function reportDetails(store: StoreAccess, order: ShopOrder): void {
  safely('sms purchase', () => reportToSmsMarketing(store.getState(), order));
  safely('metric purchase', () => countPurchase(store, order));
  safely('bopis_analytics', () => reportPickup(store.getState(), order));
}

function reportToSmsMarketing(state: RootState, order: ShopOrder): void {
  const rows = productsContent(state);
  const cartData = linesOf(order).map((line) => ({
    c_variationGroupId: line.c_variationGroupId,
    productId: line.product_id,
    imageUrl: rows.find(({ productId }) => productId === line.product_id)?.productImages[0]?.dis_base_link,
    name: line.product_name,
    quantity: line.quantity,
    finalPrice: getUnitPrice(getPaidLinePrice(line), line.quantity),
  }));
  if (cartData.length) void AttentiveService.purchase({ cartData, userProfile: state.userProfile.personalInfo });
}

/** Reports the purchase to the running experiment, if it counts purchases. */
function countPurchase({ dispatch, getState }: StoreAccess, order: ShopOrder): void {
  const metricOf = (name: string) => getState().siteSpect.metrics.find(({ Name }) => Name.includes(name))?.ID;
  const subtotal = metricOf('Subtotal (Engine API)');
  const totalItems = metricOf('Total Items (Engine API)');
  if (!subtotal || !totalItems) return;
  void dispatch(
    triggerMetricEvent({
      MetricIDMain: subtotal,
      MetricIDAdditional: totalItems,
      subtotal: order.product_total,
      quantity: getAmountOfProductsInBasket(order),
    }),
  );
}

/** Reports whether store pickup was available for the order, and whether the customer chose it. */
function reportPickup({ cart }: RootState, { order_no, shipments }: ShopOrder): void {
  const { hasSearchedNearAddress, initialAvailableStores } = cart.bopis;
  const isPickup = shipments?.[0]?.shipping_method?.id === ShippingMethods.PickUpInStore;
  // The list of stores is empty after a restart, but a pickup order proves that a store was available.
  const isAvailable = isPickup || initialAvailableStores.some(({ pickUpInStore }) => pickUpInStore);
  analyticsBopis(isPickup || hasSearchedNearAddress, isAvailable, isPickup, order_no);
}

/** Creates the purchase event. Brand and colour come from the bag's rows, so the store must contain the ordered bag. */
export function purchaseOf(state: RootState, order: ShopOrder): Purchase {
  const { sessionId } = state.session;
  const contents = productsContent(state);
  return {
    items: linesOf(order).map((line) => {
      const content = contents.find(({ productId }) => productId === line.product_id);
      return {
        id: line.c_variationGroupId ?? '',
        skuId: line.product_id,
        name: line.product_name,
        quantity: line.quantity,
        price: getUnitPrice(Math.min(line.price, line.price_after_item_discount ?? line.price), line.quantity),
        // Some services that receive this event don't set defaults for missing fields.
        ...withFallbacks({
          item_id: content?.product_id,
          item_brand: content?.brand,
          item_category: content?.c_departmentName,
          item_category2: content?.c_className,
          item_category3: content?.c_subClassName,
          item_variant: content?.productColor,
        }),
      };
    }),
    value: order.product_total ?? 0,
    shipping: order.shipping_total ?? undefined,
    tax: order.tax_total,
    transaction_id: order.order_no,
    sessionId,
    customerId: sessionId,
  };
}

function reportPayments(state: RootState, payments: readonly AcceptedPayment[]): void {
  const { basket } = state.cartNew;
  const contents = productsContent(state);
  const coupon = basket.coupon_items?.at(-1)?.code;

  for (const { paymentType, order } of payments) {
    addPaymentInfoEvent({ paymentType, lines: linesOf(basket), value: basket.product_sub_total, coupon, contents });
    purchaseEvent({ ...purchaseOf(state, order), coupon });
  }
}
