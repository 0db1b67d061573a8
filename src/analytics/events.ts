/** Everything that flows report: each function builds the events and hands them to their services. */
export * from './attributionEvents';
export * from './checkoutEvents';
export * from './customEvents';
export * from './productEvents';
export { COMPONENT_TYPES } from '@/constants/forms';
export { facebookPushEvent, facebookPushEventPurchase, SOCIAL_EVENTS } from './socialEvents';
