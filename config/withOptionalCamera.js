const { withAndroidManifest } = require('expo/config-plugins');

/** Else Google Play would take the permission for a condition, and hide the app from devices without a camera. */
module.exports = (config) =>
  withAndroidManifest(config, (file) => {
    const features = ['android.hardware.camera', 'android.hardware.camera.autofocus'];
    file.modResults.manifest['uses-feature'] = features.map((name) => ({
      $: { 'android:name': name, 'android:required': 'false' },
    }));
    return file;
  });
