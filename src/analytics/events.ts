/** E-commerce events. Each function creates an event and sends it to all services that need it. */
export * from './attributionEvents';
export * from './checkoutEvents';
export * from './customEvents';
export * from './productEvents';
export { facebookPushEvent, facebookPushEventPurchase, SOCIAL_EVENTS } from './socialEvents';
