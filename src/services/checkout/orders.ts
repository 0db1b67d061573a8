import { getBrand } from '@/config/brand';
import { OrderPaymentStatus, OrderStatus } from '@/constants/payments';
import type { Basket } from '@/domain/basket';
import type { ShopOrder } from '@/domain/order';
import { QAV } from '@/runtime/QAV';
import { OCAPI } from '@/services/http/OCAPI';
import { pathSegment } from '@/services/http/pathSegment';

// Banks take their time, and an order whose payment isn't answered is cancelled.
const patient = { timeout: 60_000 };

const instrumentsOf = (basketId: string) => `baskets/${pathSegment(basketId)}/payment_instruments`;
const orderPath = (orderNumber: string) => `orders/${pathSegment(orderNumber)}`;

/** Puts a way to pay on the basket. Nothing is charged yet. */
export const addPaymentInstrument = async (basketId: string, instrument: object): Promise<Basket> =>
  (await OCAPI.post<Basket>(instrumentsOf(basketId), instrument, patient)).data;

export async function removePaymentInstrument(basketId: string, instrumentId: string): Promise<void> {
  await OCAPI.delete(`${instrumentsOf(basketId)}/${pathSegment(instrumentId)}`);
}

/** Makes the basket an order: from then on the customer has no basket. */
export async function createOrder(basketId: string): Promise<ShopOrder> {
  const { data } = await OCAPI.post<ShopOrder>('orders', { basket_id: basketId }, patient);
  QAV.BASKET_ID = '';
  return data;
}

/** A part of the price isn't enough, and what a failed order was paid with goes back. */
export const isPaid = ({ status, payment_status }: ShopOrder): boolean =>
  status !== OrderStatus.FAILED && payment_status === OrderPaymentStatus.PAID;

export const getOrder = async (orderNumber: string): Promise<ShopOrder> =>
  (await OCAPI.get<ShopOrder>(orderPath(orderNumber))).data;

/** The shop pays back what was charged, and the customer gets the basket again. */
export const cancelOrder = async (orderNumber: string): Promise<ShopOrder> =>
  (await OCAPI.patch<ShopOrder>(orderPath(orderNumber), { status: OrderStatus.FAILED })).data;

/** Tells the shop through which brand the order came. */
export const addBrandId = async (orderNumber: string): Promise<ShopOrder> =>
  (await OCAPI.patch<ShopOrder>(orderPath(orderNumber), { c_brandId: getBrand() })).data;

/** Charges one of the order's payments. The answer says whether that worked: look at its `status`. */
export const setOrderPaymentInstrument = async (orderNumber: string, instrument: object): Promise<ShopOrder> =>
  (
    await OCAPI.post<ShopOrder>(`${orderPath(orderNumber)}/payment_instruments`, instrument, {
      ...patient,
      params: { skip_authorization: false },
    })
  ).data;

/** Hands in what Klarna or PayPal has sent the customer back with. */
export const updatePaymentInstrumentOfOrder = async (
  orderNumber: string,
  instrumentId: string,
  changes: { payment_method_id: string; c_redirect_result: string },
): Promise<ShopOrder> =>
  (
    await OCAPI.patch<ShopOrder>(
      `${orderPath(orderNumber)}/payment_instruments/${pathSegment(instrumentId)}`,
      changes,
      { ...patient, params: { skip_authorization: true } },
    )
  ).data;
