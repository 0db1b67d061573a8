import { PaymentMethodTypes } from '@/constants/payments';
import type { PaymentInstrument } from '@/domain/basket';
import type { RedirectAction, ShopOrder } from '@/domain/order';
import { readOpenOrder, rememberOrder } from '@/services/checkout/orderInProgress';
import { setOrderPaymentInstrument } from '@/services/checkout/orders';
import { ReturnURLs } from '@/services/checkout/returnUrls';
import { parseText } from '@/services/http/answers';
import { statusOf } from '@/services/http/client';
import { HttpStatusCode } from '@/services/http/faults';

/** Where the pages of Klarna and PayPal return to. */
export const REDIRECTS: Partial<Record<string, string>> = {
  [PaymentMethodTypes.Multipay]: ReturnURLs.KLARNA,
  [PaymentMethodTypes.PayPal]: ReturnURLs.PAYPAL,
};

/** The payment that came from the payment component: it was added last. */
export const componentPaymentOf = (order: ShopOrder): PaymentInstrument => {
  const payment = order.payment_instruments?.at(-1);
  if (!payment) throw new Error(`Order ${order.order_no} has no payment.`);
  return payment;
};

/** Of an order that the customer pays on a page of Klarna or PayPal. */
export function paymentPageOf(order: ShopOrder): RedirectAction | undefined {
  const text = order.payment_instruments?.at(-1)?.c_adyenPaymentData;
  try {
    return parseText<{ fullResponse?: { action?: RedirectAction } }>(text || '{}')?.fullResponse?.action;
  } catch {
    // The order itself says whether it is paid.
    return undefined;
  }
}

/**
 * Charges one of the order's gift cards. It is asked for once only, also when the answer got lost or the app was
 * closed meanwhile: the shop would charge it again. Nothing comes back when that was done before.
 */
export async function chargeGiftCard(
  customerId: string,
  { order_no }: ShopOrder,
  { payment_instrument_id: id, amount, payment_method_id, c_giftCardNumber, c_sxPin }: PaymentInstrument,
): Promise<ShopOrder | undefined> {
  const { giftCards = {} } = (await readOpenOrder(customerId)) ?? {};
  if (id in giftCards) return undefined;
  const note = (isAnswered: boolean) => rememberOrder(customerId, { giftCards: { ...giftCards, [id]: isAnswered } });
  await note(false);
  try {
    const order = await setOrderPaymentInstrument(order_no, { amount, payment_method_id, c_giftCardNumber, c_sxPin });
    await note(true);
    return order;
  } catch (error) {
    // A busy shop hasn't looked at it: nothing was charged, and it can be asked again.
    if (statusOf(error) === HttpStatusCode.TooManyRequests) await rememberOrder(customerId, { giftCards });
    throw error;
  }
}
