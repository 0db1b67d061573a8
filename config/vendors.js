// Which vendors' own libraries a phone build uses: those whose keys it was given. Without them the build talks
// to the local services, and their native code is no part of it.

const isGiven = (value) => Boolean(value) && value !== 'sandbox';

/** True with all of the settings, false with none. */
function all(settings, ...names) {
  const missing = names.filter((name) => !isGiven(settings[name]));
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

/** The plugins that set up the native projects for them. */
function vendorPlugins({ firebase, appsFlyer, facebook }, settings, displayName) {
  const { FACEBOOK_APP_ID: appID, FACEBOOK_CLIENT_TOKEN: clientToken } = settings;
  // Without the plugin of its performance library, which would have Android report every request by itself.
  const ofFirebase = [
    '@react-native-firebase/app',
    '@react-native-firebase/crashlytics',
    ['expo-build-properties', { ios: { useFrameworks: 'dynamic' } }],
  ];
  return [
    ...(firebase ? ofFirebase : []),
    ...(appsFlyer ? ['react-native-appsflyer', './config/withOwnBackupRules'] : []),
    './config/withoutFacebookModule',
    ...(facebook ? [['react-native-fbsdk-next', { appID, clientToken, displayName, scheme: `fb${appID}` }]] : []),
  ];
}

module.exports = { vendorsOf, vendorPlugins, PACKAGES };
