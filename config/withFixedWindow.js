const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

const { getMainActivityOrThrow, getMainApplicationOrThrow } = AndroidConfig.Manifest;

/**
 * Keeps the size of Android's window fixed. In a split screen, on a tablet or on an unfolded phone it would change, but
 * the app measures the window only once. Large screens respect this setting for builds up to API level 36.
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
