const { withAndroidManifest } = require('expo/config-plugins');

/**
 * Declares the camera as optional. Otherwise Google Play would treat the camera permission as a requirement, and hide
 * the app from devices without a camera.
 */
module.exports = (config) =>
  withAndroidManifest(config, (file) => {
    const features = ['android.hardware.camera', 'android.hardware.camera.autofocus'];
    file.modResults.manifest['uses-feature'] = features.map((name) => ({
      $: { 'android:name': name, 'android:required': 'false' },
    }));
    return file;
  });
