/** Ids of the ways to pay, on baskets and on orders. */
export const BasketPaymentTypes = {
  CreditCard: 'CREDIT_CARD',
  PayPal: 'PayPal',
  Multipay: 'KLARNA_PAYMENTS',
  GiftCard: 'SMARTCLIXX',
  ApplePay: 'CHASE_APPLE_PAY',
} as const;
