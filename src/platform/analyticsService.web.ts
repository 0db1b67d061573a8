export * from './ownServices/analytics';
