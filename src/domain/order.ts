import type { PaymentMethodList } from '@/platform/payment/paymentTypes';

import type { Basket } from './basket';

/** Ways to pay that go through the payment component. */
export type PaymentMethodId = 'CREDIT_CARD' | 'PayPal' | 'KLARNA_PAYMENTS' | 'CHASE_APPLE_PAY';

export type { PaymentAction as RedirectAction, PaymentData } from '@/platform/payment/paymentTypes';

/** The payment methods and saved cards that the payment component may offer. */
export type ComponentMethods = Partial<PaymentMethodList>;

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
