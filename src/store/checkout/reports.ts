import { addPaymentInfoEvent, purchaseEvent } from '@/analytics/checkoutEvents';
import type { ShopOrder } from '@/domain/order';
import { linesOf } from '@/services/cart/basketLines';

import type { RootState } from '..';
import { selectCartRows } from '../cart/rows';

/** A payment that the shop has accepted, with the order as it answered. */
export interface AcceptedPayment {
  paymentType?: string;
  order: ShopOrder;
}

/** Reports an order, once for each of its payments. Needs the bag as it was ordered. */
export function reportOrder(state: RootState, payments: readonly AcceptedPayment[]): void {
  const { basket } = state.cartNew;
  const { sessionId } = state.session;
  const contents = selectCartRows(state);
  const coupon = basket.coupon_items?.at(-1)?.code;

  for (const { paymentType, order } of payments) {
    addPaymentInfoEvent({ paymentType, lines: linesOf(basket), value: basket.product_sub_total, coupon, contents });
    const items = (order.product_items ?? []).map((line) => {
      const content = contents.find(({ productId }) => productId === line.product_id);
      return {
        id: line.c_variationGroupId ?? '',
        skuId: line.product_id,
        name: line.product_name,
        quantity: line.quantity,
        price: Math.min(line.price, line.price_after_item_discount ?? line.price) / line.quantity,
        item_id: content?.product_id,
        item_brand: content?.brand,
        item_category: content?.c_departmentName,
        item_category2: content?.c_className,
        item_category3: content?.c_subClassName,
        item_variant: content?.productColor,
      };
    });
    purchaseEvent({
      items,
      value: order.product_total ?? 0,
      shipping: order.shipping_total ?? undefined,
      tax: order.tax_total,
      transaction_id: order.order_no,
      coupon,
      sessionId,
      customerId: sessionId,
    });
  }
}
