import type { PaymentTypes } from '@/constants/payments';
import type { PaymentMethodList } from '@/platform/payment/paymentTypes';

import type { Basket, BasketLine, Shipment } from './basket';

/** Ways to pay that go through the payment component. */
export type PaymentMethodId = (typeof PaymentTypes)[Exclude<keyof typeof PaymentTypes, 'GiftCard'>];

/** Those that are known by a name and a logo of their own. */
export type WalletId = Exclude<PaymentMethodId, typeof PaymentTypes.CreditCard>;

export type { PaymentAction as RedirectAction, PaymentData } from '@/platform/payment/paymentTypes';

/** The payment methods and saved cards that the payment component may offer. */
export type ComponentMethods = Partial<PaymentMethodList>;

/** The shop API's order, with the fields that the app reads. */
export interface ShopOrder extends Pick<
  Basket,
  | 'product_items'
  | 'payment_instruments'
  | 'shipments'
  | 'order_total'
  | 'product_total'
  | 'tax_total'
  | 'shipping_total'
  | 'c_loyaltyV2PointsEarned'
> {
  order_no: string;
  /** `OrderStatus.FAILED` when it was refused or cancelled. */
  status: string;
  /** One of `OrderPaymentStatus`. */
  payment_status?: string;
  creation_date?: string;
  /** `SignifydPolicyStatus.REJECTED` when the fraud check has stopped it. */
  c_SignifydPolicy?: string;
  c_Adyen_paymentMethod?: string;
  /** The device that has ordered, as the fraud check knows it. */
  c_SignifydOrderSessionId?: string;
  /** Why it has failed: a code of the payment processor, or a text. */
  c_appError?: string;
}

interface PastOrderLine extends BasketLine {
  price_adjustments?: (NonNullable<BasketLine['price_adjustments']>[number] & {
    applied_discount?: { _type?: string };
  })[];
  /** JSON text of a list of `{ statusID, trackingNumber }`, the newest first. */
  c_OMNIStatuses?: string;
  /** JSON text of a record whose first key is the number of the receipt that a returned line stood on. */
  c_OMNIRefundDetail?: string;
}

/** An order of the customer's history, from the app, the website or a store. */
export interface PastOrder extends ShopOrder, Pick<Basket, 'coupon_items' | 'order_price_adjustments'> {
  product_items?: PastOrderLine[];
  product_sub_total?: number;
  shipping_discount?: number;
  shipments?: (Shipment & { c_fromStoreName?: string })[];
  c_isStoreOrder?: boolean;
  c_storeDetail?: { banner?: string; name?: string };
  /** Digits; an order that is new has none. */
  c_OMNIStatus?: string;
  /** Totals after returns. */
  c_OMNIOrderSubTotal?: number;
  c_OMNIOrderTotal?: number;
  c_OMNIOrderTaxTotal?: number;
  /** Addresses that end with the number of a parcel. */
  c_trackingLinks?: string | string[];
  /** From the shop system before this one. */
  c_ATGLegacyOrder?: boolean;
}
