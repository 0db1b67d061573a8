import type { PastOrder } from '@/domain/order';
import type { Answer } from '@/services/http/client';
import { OCAPI } from '@/services/http/OCAPI';

export const ORDERS_PER_PAGE = 10;

/** A part of the history as the shop sends it. */
export interface OrdersPage {
  c_orders?: PastOrder[];
  /** Of all orders, failed ones included. */
  c_count?: number;
}

export const requestOrders = (start: number, count: number): Promise<Answer<OrdersPage>> =>
  OCAPI.get<OrdersPage>('/custom_objects/PaginatedOrders/orders', { params: { start, count } });

/** A part of the customer's orders, the latest first, and how many there are. Failed ones are among them. */
export async function getOrders(start = 0): Promise<{ orders: PastOrder[]; total: number }> {
  const { data } = await requestOrders(start, ORDERS_PER_PAGE);
  return { orders: data.c_orders ?? [], total: data.c_count ?? 0 };
}
