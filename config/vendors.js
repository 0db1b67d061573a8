// Selects the vendors' libraries for a phone build: those whose keys are set. Without a vendor's keys, the build lacks
// the vendor's native code, and reports to our own server instead (`src/platform/ownServices/`).

/** Returns true if all of the settings are present, and false if none is. Throws if only some are. */
function all(settings, ...names) {
  const missing = names.filter((name) => !settings[name]);
  if (missing.length === 0 || missing.length === names.length) return missing.length === 0;
  throw new Error(`${names.join(' and ')} belong together: ${missing.join(' and ')} is missing.`);
}

/** Returns the vendors of a build with these settings (see build.settings.js). */
function vendorsOf(settings) {
  return {
    firebase: all(settings, 'GOOGLE_SERVICE_INFO_PLIST', 'GOOGLE_SERVICES_JSON'),
    appsFlyer: all(settings, 'APPS_FLYER_IOS_DEV_KEY', 'APPS_FLYER_ANDROID_DEV_KEY', 'APPS_FLYER_IOS_APP_ID'),
    facebook: all(settings, 'FACEBOOK_APP_ID', 'FACEBOOK_CLIENT_TOKEN'),
  };
}

/** The vendors' packages with native code. */
const PACKAGES = {
  firebase: ['app', 'analytics', 'crashlytics', 'perf', 'remote-config'].map(
    (name) => `@react-native-firebase/${name}`,
  ),
  appsFlyer: ['react-native-appsflyer'],
  facebook: ['react-native-fbsdk-next'],
};

/** Returns whether the build contains advertising services, which need the customer's permission for tracking. */
const hasAds = ({ appsFlyer, facebook }) => appsFlyer || facebook;

/** Returns the Expo modules that must be left out of the iOS project. */
const unwantedModules = (vendors) => [
  // The Expo module in this package doesn't compile, because it calls functions that Facebook's SDK removed in version
  // 18.0.2. We don't need it: `src/platform/vendors.ts` starts the library.
  'react-native-fbsdk-next',
  // Apple requires a reason and details about the tracked data from each app that contains this module, even if the app
  // never shows the tracking prompt.
  ...(hasAds(vendors) ? [] : ['expo-tracking-transparency']),
];

/** Returns the plugins that set up the native projects for these vendors. */
function vendorPlugins(vendors, settings, displayName) {
  const { firebase, appsFlyer, facebook } = vendors;
  const { FACEBOOK_APP_ID: appID, FACEBOOK_CLIENT_TOKEN: clientToken } = settings;
  // Leave out the plugin of Firebase's performance library: it would make Android report every request automatically.
  const ofFirebase = ['@react-native-firebase/app', '@react-native-firebase/crashlytics', './config/withSymbolUpload'];
  // Phones withhold the advertising id if the customer has turned off tracking, so collecting the id can be enabled.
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
