/** E-commerce events. Each function builds the event and sends it to the services that need it. */
export * from './attributionEvents';
export * from './checkoutEvents';
export * from './customEvents';
export * from './productEvents';
export { facebookPushEvent, facebookPushEventPurchase, SOCIAL_EVENTS } from './socialEvents';
