/** Everything that flows report: each function builds the events and hands them to their services. */
export * from './customEvents';
export { facebookPushEvent, facebookPushEventPurchase, SOCIAL_EVENTS } from './socialEvents';
