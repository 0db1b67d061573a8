// How the older purchases call the ways to pay. The shop's own ids stand in `payments.ts`: take those.

/** Nobody asks for this table, nor for the next. */
export const WalletPaymentTypes = {
  CreditCard: 'CreditCard',
  Multipay: 'Multipay',
  PayPal: 'Paypal',
  ApplePay: 'ApplePay',
} as const;

/** By the shop's id. */
export const PaymentInstrumentToTypes = {
  CREDIT_CARD: 'CreditCard',
  PayPal: 'PayPal',
  KLARNA_PAYMENTS: 'Multipay',
  SMARTCLIXX: 'Giftcard',
  CHASE_APPLE_PAY: 'ApplePay',
} as const;

/** What analytics calls them, by the shop's id or by the name above; there is none for some. */
export const GA4PaymentInstrumentTypes: Partial<Record<string, string>> = {
  CreditCard: 'Credit Card',
  Multipay: 'KLARNA_PAYMENTS',
  PayPal: 'PayPal',
  SmartClixx: 'SmartClixx',
  CHASE_APPLE_PAY: 'Apple Pay',
};
