/** Everything that flows report: each function builds the events and hands them to their services. */
export * from './attributionEvents';
export * from './checkoutEvents';
export * from './customEvents';
export * from './productEvents';
export { facebookPushEvent, facebookPushEventPurchase, SOCIAL_EVENTS } from './socialEvents';

/** Kinds of input in the field tables of account and contact forms. */
export const COMPONENT_TYPES = {
  TEXT_INPUT: 'TEXT_INPUT',
  DATE_PICKER_INPUT: 'DATE_PICKER_INPUT',
  SELECT_OPTIONS: 'SELECT_OPTIONS',
} as const;
