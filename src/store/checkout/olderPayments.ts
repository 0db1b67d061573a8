import { billingAddressOf } from '@/services/checkout/applePaySheet';

import { saveBillingAddress } from './addressFormBilling';

// Names under which the first version of the checkout paid. No screen uses them; each is one of today's
// operations, which also confirms the order, reports it, and cancels it when a step fails.

export {
  payWithComponent as applePayPurchase,
  payWithComponent as creditCardPurchase,
  placeOrderWithGiftCard as giftCardPurchase,
  payWithComponent as multipayPurchase,
  payWithComponent as payPalPurchase,
} from './paying';

/** Throws an `ApplePayException` for an address that the shop doesn't bill to. */
export const applePaySetBillingAddress = (...contact: Parameters<typeof billingAddressOf>) =>
  saveBillingAddress(billingAddressOf(...contact));
