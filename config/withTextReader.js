const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

const { getMainApplicationOrThrow } = AndroidConfig.Manifest;

/**
 * Has Google Play install what reads texts on pictures together with the app. Else the first customer who holds a card
 * in front of the camera waits for it. The camera's library asks in the same way for what reads barcodes.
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
