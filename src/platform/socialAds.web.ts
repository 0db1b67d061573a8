export * from './ownServices/socialAds';
