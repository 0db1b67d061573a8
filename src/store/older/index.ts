// The older generation of the store: its operations, by family, since many of their names also exist today.
// Present screens use those of today.
export * as CreditCardFormActions from './creditCardForm';
export * as CartActions from './cartActions';
export * as CheckoutAddressActions from './checkoutAddress';
export * as CheckoutPaymentActions from './checkoutPayments';
export * as CheckoutShippingActions from './checkoutShipping';
export * as ErrorActions from './errors';
export * as NavigationActions from './navigationActions';
export * as OrderHistoryActions from './orderHistory';
export * as CatalogueActions from './fixedRecords';
export * as SessionActions from './session';
export * as ProfileActions from './profile';
export * as CouponActions from './coupons';
export * as AddressFormActions from './addressFormActions';
export * as GiftCardActions from './giftCardActions';
export * as ProductActions from './productActions';
export * as StoreLocatorActions from './storeLocatorActions';
export * as SyteActions from './syteActions';
