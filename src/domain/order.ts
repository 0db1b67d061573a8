import type { Basket } from './basket';

/** Ways to pay that go through the payment component. */
export type PaymentMethodId = 'CREDIT_CARD' | 'PayPal' | 'KLARNA_PAYMENTS' | 'CHASE_APPLE_PAY';

/**
 * What the payment component hands over for a payment. It goes to the shop as it is: card data in it is
 * encrypted, and nobody but the shop reads it.
 */
export interface PaymentData {
  paymentMethod: { type: string; holderName?: string };
  [field: string]: unknown;
}

/** What the payment component needs to send the customer to Klarna or PayPal. */
export interface RedirectAction {
  url?: string;
  paymentMethodType?: string;
  method?: string;
  type?: string;
}

/** The payment methods and saved cards that the payment component may offer. */
export interface ComponentMethods {
  paymentMethods?: { type: string; name: string; brands?: string[]; configuration?: Record<string, string> }[];
  storedPaymentMethods?: { type: string; [field: string]: unknown }[];
}

/** The shop API's order, with the fields that the app reads. */
export interface ShopOrder extends Pick<
  Basket,
  'product_items' | 'payment_instruments' | 'shipments' | 'product_total' | 'tax_total' | 'shipping_total'
> {
  order_no: string;
  /** "failed" for one that was refused or cancelled. */
  status: string;
  /** "paid" or "not paid". */
  payment_status?: string;
  creation_date?: string;
  /** "REJECT" when the fraud check has stopped it. */
  c_SignifydPolicy?: string;
  c_Adyen_paymentMethod?: string;
}
