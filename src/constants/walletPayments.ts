// Names of payment methods in the older purchase flow. New code uses the shop's ids in `payments.ts`.

/** Unused, but kept on purpose. */
export const WalletPaymentTypes = {
  CreditCard: 'CreditCard',
  Multipay: 'Multipay',
  PayPal: 'Paypal',
  ApplePay: 'ApplePay',
} as const;

/** Maps the shop's ids of payment methods to names. Unused. */
export const PaymentInstrumentToTypes = {
  CREDIT_CARD: 'CreditCard',
  PayPal: 'PayPal',
  KLARNA_PAYMENTS: 'Multipay',
  SMARTCLIXX: 'Giftcard',
  CHASE_APPLE_PAY: 'ApplePay',
} as const;

/** Names of payment methods in analytics. Only the keys `PayPal` and `CHASE_APPLE_PAY` are ids that the shop uses. */
export const GA4PaymentInstrumentTypes: Partial<Record<string, string>> = {
  CreditCard: 'Credit Card',
  Multipay: 'KLARNA_PAYMENTS',
  PayPal: 'PayPal',
  SmartClixx: 'SmartClixx',
  CHASE_APPLE_PAY: 'Apple Pay',
};
