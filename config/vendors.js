// Which vendors' own libraries a phone build uses: those whose keys it was given. Without them the build talks
// to the local services, and their native code is no part of it.

/** True with all of the settings, false with none. */
function all(settings, ...names) {
  const missing = names.filter((name) => !settings[name]);
  if (missing.length === 0 || missing.length === names.length) return missing.length === 0;
  throw new Error(`${names.join(' and ')} belong together: ${missing.join(' and ')} is missing.`);
}

/** The vendors of a build with these settings (see build.settings.js). */
function vendorsOf(settings) {
  return {
    firebase: all(settings, 'GOOGLE_SERVICE_INFO_PLIST', 'GOOGLE_SERVICES_JSON'),
    appsFlyer: all(settings, 'APPS_FLYER_IOS_DEV_KEY', 'APPS_FLYER_ANDROID_DEV_KEY', 'APPS_FLYER_IOS_APP_ID'),
    facebook: all(settings, 'FACEBOOK_APP_ID', 'FACEBOOK_CLIENT_TOKEN'),
  };
}

/** Their packages with native code. */
const PACKAGES = {
  firebase: ['app', 'analytics', 'crashlytics', 'perf', 'remote-config'].map(
    (name) => `@react-native-firebase/${name}`,
  ),
  appsFlyer: ['react-native-appsflyer'],
  facebook: ['react-native-fbsdk-next'],
};

/** Whether customers are asked if advertising services may learn what they do. */
const hasAds = ({ appsFlyer, facebook }) => appsFlyer || facebook;

/** Expo modules that the iOS project can't have. */
const unwantedModules = (vendors) => [
  // `src/platform/vendors.ts` starts the library. The module in its package calls what Facebook's SDK has dropped
  // since 18.0.2, so it doesn't compile.
  'react-native-fbsdk-next',
  // Apple wants a reason from each app that could ask, and then an answer on what is tracked.
  ...(hasAds(vendors) ? [] : ['expo-tracking-transparency']),
];

/** The plugins that set up the native projects for them. */
function vendorPlugins(vendors, settings, displayName) {
  const { firebase, appsFlyer, facebook } = vendors;
  const { FACEBOOK_APP_ID: appID, FACEBOOK_CLIENT_TOKEN: clientToken } = settings;
  // Without the plugin of its performance library, which would have Android report every request by itself.
  const ofFirebase = ['@react-native-firebase/app', '@react-native-firebase/crashlytics'];
  // The phones give out no advertising id for customers who don't allow it.
  const ofFacebook = {
    appID,
    clientToken,
    displayName,
    scheme: `fb${appID}`,
    advertiserIDCollectionEnabled: true,
  };
  return [
    ...(firebase ? ofFirebase : []),
    ...(appsFlyer ? ['react-native-appsflyer', './config/withOwnBackupRules'] : []),
    ['./config/withoutModules', unwantedModules(vendors)],
    ...(facebook ? [['react-native-fbsdk-next', ofFacebook]] : []),
  ];
}

module.exports = { vendorsOf, hasAds, vendorPlugins, PACKAGES };
