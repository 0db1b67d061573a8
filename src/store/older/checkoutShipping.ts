// Creators and operations, apart for the same reason as in `checkoutAddress.ts`.
export * from './checkoutShippingActions';
export { fetchStoresAvailabilityBOPIS } from '../checkout/pickup';
export { fetchShippingMethods, handleValidateShippingScreen } from '../checkout/shipping';
export { getSFCCStoresByIds } from '@/services/cart/delivery';
