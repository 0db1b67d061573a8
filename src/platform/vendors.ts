import Constants from 'expo-constants';

type Vendor = 'firebase' | 'appsFlyer' | 'facebook';

// Decided when the app is built, by the keys it is given: see config/vendors.js.
const inBuild = (Constants.expoConfig?.extra?.vendors ?? {}) as Partial<Record<Vendor, boolean>>;

/**
 * Gives a vendor's library, loaded when first asked for, or nothing: a build without the vendor's keys has
 * modules of our own do the work. So does one whose library can't be loaded.
 */
function library<Library>(vendor: Vendor, load: () => Library): () => Library | undefined {
  let loaded: { library?: Library } | undefined;
  return () => {
    if (!inBuild[vendor]) return undefined;
    try {
      loaded ??= { library: load() };
    } catch (error) {
      loaded = {};
      console.warn(`The library of ${vendor} can't be loaded: ${String(error)}`);
    }
    return loaded.library;
  };
}

/** A library of Firebase. They load without their native side, but have no app then and would throw at each call. */
function ofFirebase<Library>(load: () => Library): () => Library | undefined {
  return library('firebase', () => {
    (require('@react-native-firebase/app') as typeof import('@react-native-firebase/app')).getApp();
    return load();
  });
}

export const analyticsLibrary = ofFirebase(
  () => require('@react-native-firebase/analytics') as typeof import('@react-native-firebase/analytics'),
);
export const crashLibrary = ofFirebase(
  () => require('@react-native-firebase/crashlytics') as typeof import('@react-native-firebase/crashlytics'),
);
export const performanceLibrary = ofFirebase(
  () => require('@react-native-firebase/perf') as typeof import('@react-native-firebase/perf'),
);
export const remoteConfigLibrary = ofFirebase(
  () => require('@react-native-firebase/remote-config') as typeof import('@react-native-firebase/remote-config'),
);
export const attributionLibrary = library(
  'appsFlyer',
  () => (require('react-native-appsflyer') as typeof import('react-native-appsflyer')).default,
);
export const socialAdsLibrary = library('facebook', () => {
  const { AppEventsLogger, Settings } = require('react-native-fbsdk-next') as typeof import('react-native-fbsdk-next');
  // Nothing else starts it.
  Settings.initializeSDK();
  return AppEventsLogger;
});

/** Loaded at the first question: builds without an advertising service have no native side of it. */
export const askToTrack = () =>
  (
    require('expo-tracking-transparency') as typeof import('expo-tracking-transparency')
  ).requestTrackingPermissionsAsync();

/** Calls a vendor whose failure is nobody's concern: neither the app's nor that of a log that goes to vendors. */
export function quietly(call: () => unknown): void {
  try {
    Promise.resolve(call()).catch(() => undefined);
  } catch {
    // Nothing to do without the vendor.
  }
}
