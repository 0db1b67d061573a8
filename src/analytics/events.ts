/**
 * Events about products, purchases, accounts and the use of the app. Some functions send their event to several
 * services.
 */
export * from './attributionEvents';
export * from './checkoutEvents';
export * from './customEvents';
export * from './productEvents';
export { facebookPushEvent, facebookPushEventPurchase } from './socialEvents';
