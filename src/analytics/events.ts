/** E-commerce events. Some functions send their event to several services. */
export * from './attributionEvents';
export * from './checkoutEvents';
export * from './customEvents';
export * from './productEvents';
export { facebookPushEvent, facebookPushEventPurchase } from './socialEvents';
