// Creators and operations. Today's operations need the creators, so their file can't offer the rest.
export * from './checkoutAddressActions';
export { handleSetShippingAddress } from '../checkout/shipping';
