export * from './ownServices/attribution';
