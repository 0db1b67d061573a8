import Constants from 'expo-constants';

type Vendor = 'firebase' | 'appsFlyer' | 'facebook';

// Set when the app is built, depending on the vendors' keys: see config/vendors.js.
const inBuild = (Constants.expoConfig?.extra?.vendors ?? {}) as Partial<Record<Vendor, boolean>>;

/**
 * Returns a function that loads a vendor's library at its first call. The function returns undefined if the build lacks
 * the vendor's keys or the library can't be loaded. Use our own module (`ownServices/`) in that case.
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

/**
 * Returns a function that loads a Firebase library. Calls `getApp` first, which throws if the native side is missing.
 * Without this check, the library would load, but throw at each call.
 */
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
export const hasSocialAds = Boolean(inBuild.facebook);
/** Call this function only after the customer has allowed tracking, since it starts the vendor's SDK. */
export const socialAdsLibrary = library('facebook', () => {
  const { AppEventsLogger, Settings } = require('react-native-fbsdk-next') as typeof import('react-native-fbsdk-next');
  Settings.initializeSDK();
  // Up to iOS 16, the SDK doesn't read the customer's answer to the tracking prompt.
  void Settings.setAdvertiserTrackingEnabled(true);
  return AppEventsLogger;
});

/** Loads the library only when called, since builds without advertising services don't contain its native code. */
export const askToTrack = () =>
  (
    require('expo-tracking-transparency') as typeof import('expo-tracking-transparency')
  ).requestTrackingPermissionsAsync();

/**
 * Calls a vendor's library and ignores errors. Don't log them with `LogService`: it calls this function, too, so a
 * failing library would cause an endless loop.
 */
export function ignoringErrors(call: () => unknown): void {
  try {
    Promise.resolve(call()).catch(() => undefined);
  } catch {
    // The app works without the vendor.
  }
}
