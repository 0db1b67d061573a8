export * from './ownServices/remoteConfig';
