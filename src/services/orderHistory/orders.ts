import { OrderStatus } from '@/constants/payments';
import type { PastOrder } from '@/domain/order';
import { isPaid } from '@/services/checkout/orders';
import type { Answer } from '@/services/http/client';
import { OCAPI, uncached } from '@/services/http/OCAPI';
import { asText, listOf } from '@/services/http/responseFields';

export const ORDERS_PER_PAGE = 10;

/** A part of the order history, as the shop sends it. */
export interface OrdersPage {
  c_orders?: PastOrder[];
  /** Total number of orders, including those that aren't purchases. */
  c_count?: number;
}

export const requestOrders = (start: number, count: number): Promise<Answer<OrdersPage>> =>
  OCAPI.get<OrdersPage>('/custom_objects/PaginatedOrders/orders', {
    params: { start, count, ...uncached() },
    requiredField: 'c_count',
  });

/**
 * Whether an order belongs in the history. Leaves out failed and unpaid orders. An order also counts as paid if customer
 * service has cancelled it, or if it comes from a store, has a status code (`c_OMNIStatus`) or has no payment status.
 */
export const isPurchase = (order: PastOrder): boolean =>
  order.status !== OrderStatus.FAILED &&
  (isPaid(order) ||
    order.status === OrderStatus.CANCELLED ||
    !order.payment_status ||
    !!order.c_isStoreOrder ||
    !!order.c_OMNIStatus);

const readOrders = listOf<PastOrder>('past order', { order_no: asText, status: asText });

/**
 * Loads a part of the customer's orders, latest first, and the total number. Some of these orders aren't purchases:
 * filter them with `isPurchase`.
 */
export async function getOrders(start = 0): Promise<{ orders: PastOrder[]; total: number }> {
  const { data } = await requestOrders(start, ORDERS_PER_PAGE);
  return { orders: readOrders(data.c_orders), total: data.c_count ?? 0 };
}
