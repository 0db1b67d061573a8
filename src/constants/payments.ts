/** Ids of the ways to pay, on baskets and on orders. */
export const BasketPaymentTypes = {
  CreditCard: 'CREDIT_CARD',
  PayPal: 'PayPal',
  Multipay: 'KLARNA_PAYMENTS',
  GiftCard: 'SMARTCLIXX',
  ApplePay: 'CHASE_APPLE_PAY',
} as const;

/** The same ids, as orders and the way to pay name them. */
export const PaymentTypes = BasketPaymentTypes;

/** What the payment component calls the ways to pay. */
export const PaymentMethodTypes = {
  CreditCard: 'scheme',
  PayPal: 'paypal',
  Multipay: 'klarna_account',
  ApplePay: 'applepay',
} as const;

/** The shop's id of what the payment component submits, plain cards aside. */
export const OtherPaymentMethodID = 'AdyenComponent';

export const PaymentMethodsSubtypes = { SDK: 'sdk' } as const;

/** What orders carry as their `status`: also cancelled ones have failed. */
export const OrderStatus = { FAILED: 'failed' } as const;

/** What orders carry as their `payment_status`. Ask `isPaid` (`services/checkout/orders.ts`). */
export const OrderPaymentStatus = { PAID: 'paid', PART_PAID: 'part_paid', NOT_PAID: 'not_paid' } as const;

/** The fraud check's answer, on orders. */
export const SignifydPolicyStatus = { REJECTED: 'REJECT' } as const;

/** Further names of wallets on orders of the past. */
export const OtherOrderHistoryPaymentTypes = {
  ApplePay: 'Apple Pay',
  PayPal: 'PayPal',
  Multipay: 'Pay over time with Klarna.',
} as const;

/** Kinds of cards, as customers know them. */
export const PaymentMethodNames: Partial<Record<string, string>> = {
  amex: 'American Express',
  discover: 'Discover',
  jcb: 'JCB',
  mc: 'Mastercard',
  visa: 'Visa',
};

/** Digits on a gift card. */
export const CARDNUMBER_LENGTH = 19;
export const PIN_LENGTH = 4;

/** Parts of coupon codes that the shop sets by itself: it books spent points as a code. */
export const CouponCode = { CASHOFF: 'CASHOFF', APPLIED: 'applied' } as const;
