const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

const { getMainApplicationOrThrow } = AndroidConfig.Manifest;

/**
 * Makes Google Play install text recognition together with the app. Otherwise the first customer who scans a card has
 * to wait for the installation. The camera library requests barcode recognition in the same entry, so the entry
 * contains both.
 */
module.exports = (config) =>
  withAndroidManifest(config, (file) => {
    const application = getMainApplicationOrThrow(file.modResults);
    const name = 'com.google.mlkit.vision.DEPENDENCIES';
    application['meta-data'] = [
      ...(application['meta-data'] ?? []).filter((item) => item.$['android:name'] !== name),
      { $: { 'android:name': name, 'android:value': 'barcode_ui,ocr', 'tools:replace': 'android:value' } },
    ];
    return file;
  });
