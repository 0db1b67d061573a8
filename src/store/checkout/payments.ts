import { PaymentMethodTypes } from '@/constants/payments';
import type { PaymentInstrument } from '@/domain/basket';
import type { RedirectAction, ShopOrder } from '@/domain/order';
import { readOpenOrder, rememberOrder } from '@/services/checkout/orderInProgress';
import { setOrderPaymentInstrument } from '@/services/checkout/orders';
import { ReturnURLs } from '@/services/checkout/returnUrls';
import { statusOf } from '@/services/http/client';
import { HttpStatusCode } from '@/services/http/faults';
import { parseText } from '@/services/http/responseFields';

/** Return URLs of the payment pages, by payment method. */
export const REDIRECTS: Partial<Record<string, string>> = {
  [PaymentMethodTypes.Multipay]: ReturnURLs.KLARNA,
  [PaymentMethodTypes.PayPal]: ReturnURLs.PAYPAL,
};

/** Returns the payment from the payment component. It is the last payment, since gift cards are added first. */
export const componentPaymentOf = (order: ShopOrder): PaymentInstrument => {
  const payment = order.payment_instruments?.at(-1);
  if (!payment) throw new Error(`Order ${order.order_no} has no payment.`);
  return payment;
};

/** Returns the redirect to the page on which the customer has to pay or confirm. Undefined if there is no such page. */
export function paymentPageOf(order: ShopOrder): RedirectAction | undefined {
  const text = order.payment_instruments?.at(-1)?.c_adyenPaymentData;
  try {
    return parseText<{ fullResponse?: { action?: RedirectAction } }>(text || '{}')?.fullResponse?.action;
  } catch {
    // Ignore invalid data: the order's status shows whether it is paid.
    return undefined;
  }
}

/**
 * Charges one of the order's gift cards. Doesn't repeat the request if the response was lost or the app was closed,
 * since the shop might charge the card twice. Resolves with undefined if the charge was requested before.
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
    // The shop was too busy to process the request. Nothing was charged, so the charge can be requested again.
    if (statusOf(error) === HttpStatusCode.TooManyRequests) await rememberOrder(customerId, { giftCards });
    throw error;
  }
}
