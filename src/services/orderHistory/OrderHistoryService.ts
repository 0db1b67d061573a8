import type { Answer } from '@/services/http/client';

import { ORDERS_PER_PAGE, type OrdersPage, requestOrders } from './orders';

/** Orders as the older generation asks for them. */
export class OrderHistoryService {
  /** A part of the customer's orders, the latest first. It never rejects: a failure is what it resolves with. */
  static getOrderHistory(start = 0, count = ORDERS_PER_PAGE): Promise<Answer<OrdersPage> | Error> {
    return requestOrders(start, count).catch((failure: Error) => failure);
  }
}
