import type { Answer } from '@/services/http/client';

import { ORDERS_PER_PAGE, type OrdersPage, requestOrders } from './orders';

/** Order history requests of the older slices (`store/older/`). */
export class OrderHistoryService {
  /** Loads a part of the customer's orders, latest first. Never rejects: resolves with the error on failure. */
  static getOrderHistory(start = 0, count = ORDERS_PER_PAGE): Promise<Answer<OrdersPage> | Error> {
    return requestOrders(start, count).catch((failure: Error) => failure);
  }
}
