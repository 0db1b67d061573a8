// Re-exports action creators and thunks. They are in separate files for the same reason as in `checkoutAddress.ts`.
export * from './checkoutShippingActions';
export { fetchStoresAvailabilityBOPIS } from '../checkout/pickup';
export { fetchShippingMethods, handleValidateShippingScreen } from '../checkout/shipping';
export { getSFCCStoresByIds } from '@/services/cart/delivery';
