import type { PastOrder } from '@/domain/order';
import { OCAPI } from '@/services/http/OCAPI';

export const ORDERS_PER_PAGE = 10;

/** A part of the customer's orders, the latest first, and how many there are. Failed ones are among them. */
export async function getOrders(start = 0): Promise<{ orders: PastOrder[]; total: number }> {
  const { data } = await OCAPI.get<{ c_orders?: PastOrder[]; c_count?: number }>(
    '/custom_objects/PaginatedOrders/orders',
    { params: { start, count: ORDERS_PER_PAGE } },
  );
  return { orders: data.c_orders ?? [], total: data.c_count ?? 0 };
}
