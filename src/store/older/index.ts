// Actions and thunks of the older slices. They are grouped in namespaces, because many current actions have the same
// names. Of the current components, only `ShopSimilarButton` uses them.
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
