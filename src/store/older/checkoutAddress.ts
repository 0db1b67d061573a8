// Re-exports the action creators and the thunk for delivery addresses. They are in separate files, so that other
// modules can import the action creators without the thunk's dependencies.
export * from './checkoutAddressActions';
export { handleSetShippingAddress } from '../checkout/shipping';
