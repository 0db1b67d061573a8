export * from './ownServices/performance';
