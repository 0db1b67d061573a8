import { getBrand } from '@/config/brand';
import { OrderPaymentStatus, OrderStatus, PLACED_STATUSES } from '@/constants/payments';
import type { Basket } from '@/domain/basket';
import type { ShopOrder } from '@/domain/order';
import { QAV } from '@/runtime/QAV';
import { withBasket } from '@/services/cart/baskets';
import { OCAPI } from '@/services/http/OCAPI';
import { pathSegment } from '@/services/http/pathSegment';

// Banks can be slow, and an order may be cancelled if its payment request times out.
const patient = { timeout: 60_000 };
const withOrder = { requiredField: 'order_no' };

const instrumentsOf = (basketId: string) => `baskets/${pathSegment(basketId)}/payment_instruments`;
const orderPath = (orderNumber: string) => `orders/${pathSegment(orderNumber)}`;

/** Adds a payment method or gift card to the basket. Nothing is charged yet. */
export const addPaymentInstrument = async (basketId: string, instrument: object): Promise<Basket> =>
  (await OCAPI.post<Basket>(instrumentsOf(basketId), instrument, { ...patient, ...withBasket })).data;

export async function removePaymentInstrument(basketId: string, instrumentId: string): Promise<void> {
  await OCAPI.delete(`${instrumentsOf(basketId)}/${pathSegment(instrumentId)}`);
}

/** Turns the basket into an order. The customer has no basket afterwards. */
export async function createOrder(basketId: string): Promise<ShopOrder> {
  const { data } = await OCAPI.post<ShopOrder>('orders', { basket_id: basketId }, { ...patient, ...withOrder });
  QAV.BASKET_ID = '';
  return data;
}

/**
 * False for a partly paid order. Also false for a failed order, because the shop refunds its payments. The status shows
 * an authorised payment immediately, while the payment status can follow minutes later.
 */
export const isPaid = ({ status, payment_status }: ShopOrder): boolean =>
  PLACED_STATUSES.includes(status) || (status !== OrderStatus.FAILED && payment_status === OrderPaymentStatus.PAID);

/**
 * Customer service can cancel a placed order, or replace it with a changed one. The app handles a cancelled order like a
 * failed one, and a replaced order like a completed one.
 */
const EQUIVALENT_STATUSES: Record<string, string> = {
  [OrderStatus.CANCELLED]: OrderStatus.FAILED,
  replaced: 'completed',
};

export async function getOrder(orderNumber: string): Promise<ShopOrder> {
  const { data } = await OCAPI.get<ShopOrder>(orderPath(orderNumber), withOrder);
  return { ...data, status: EQUIVALENT_STATUSES[data.status] ?? data.status };
}

/** Cancels an unpaid order. The shop refunds all charges. It may also restore the ordered basket. */
export const cancelOrder = async (orderNumber: string): Promise<ShopOrder> =>
  (await OCAPI.patch<ShopOrder>(orderPath(orderNumber), { status: OrderStatus.FAILED }, withOrder)).data;

/** Adds the brand of this build to the order. */
export const addBrandId = async (orderNumber: string): Promise<ShopOrder> =>
  (await OCAPI.patch<ShopOrder>(orderPath(orderNumber), { c_brandId: getBrand() })).data;

/**
 * Charges a payment method or gift card for the order. If the charge is refused, the returned order may have the status
 * "failed".
 */
export const setOrderPaymentInstrument = async (orderNumber: string, instrument: object): Promise<ShopOrder> =>
  (
    await OCAPI.post<ShopOrder>(`${orderPath(orderNumber)}/payment_instruments`, instrument, {
      ...patient,
      ...withOrder,
      params: { skip_authorization: false },
    })
  ).data;

/** Completes a payment with the result from Klarna's or PayPal's page. */
export const updatePaymentInstrumentOfOrder = async (
  orderNumber: string,
  instrumentId: string,
  changes: { payment_method_id: string; c_redirect_result: string },
): Promise<ShopOrder> =>
  (
    await OCAPI.patch<ShopOrder>(
      `${orderPath(orderNumber)}/payment_instruments/${pathSegment(instrumentId)}`,
      changes,
      { ...patient, ...withOrder, params: { skip_authorization: true } },
    )
  ).data;
