const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

const { getMainActivityOrThrow, getMainApplicationOrThrow } = AndroidConfig.Manifest;

/**
 * Prevents Android from resizing the app's window, for example when a phone is unfolded: the app measures the window
 * only once. On large screens, Android ignores this setting if the app targets an API level above 36.
 */
module.exports = (config) =>
  withAndroidManifest(config, (file) => {
    getMainActivityOrThrow(file.modResults).$['android:resizeableActivity'] = 'false';
    const application = getMainApplicationOrThrow(file.modResults);
    application.property = [
      {
        $: {
          'android:name': 'android.window.PROPERTY_COMPAT_ALLOW_RESTRICTED_RESIZABILITY',
          'android:value': 'true',
        },
      },
    ];
    return file;
  });
