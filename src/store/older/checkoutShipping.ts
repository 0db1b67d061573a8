// Re-exports action creators and thunks. They are in separate files, because the thunks import some of the action
// creators.
export * from './checkoutShippingActions';
export { fetchStoresAvailabilityBOPIS } from '../checkout/pickup';
export { fetchShippingMethods, handleValidateShippingScreen } from '../checkout/shipping';
export { getSFCCStoresByIds } from '@/services/cart/delivery';
