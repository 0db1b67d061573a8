const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

const { getMainActivityOrThrow, getMainApplicationOrThrow } = AndroidConfig.Manifest;

/**
 * Keeps Android's window as it is when the app starts: in a split screen, on a tablet or an unfolded phone it would
 * change its size, and the app measures only once. Large screens heed that for builds up to API level 36.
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
