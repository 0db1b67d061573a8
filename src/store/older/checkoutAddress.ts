// Re-exports action creators and thunks. They can't be in one file, because the current thunks import these action
// creators: that would be a circular import.
export * from './checkoutAddressActions';
export { handleSetShippingAddress } from '../checkout/shipping';
