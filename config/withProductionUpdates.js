const { AndroidConfig, withAndroidManifest, withExpoPlist } = require('expo/config-plugins');

const { addMetaDataItemToMainApplication, getMainApplicationOrThrow } = AndroidConfig.Manifest;

/**
 * Sets the request header that selects the production updates for iOS or Android. Expo's own setting allows only one
 * value for both platforms. The app can replace the header at run time to select other updates, but only if the build
 * already contains this header.
 */
module.exports = (config, { ios, android }) =>
  withAndroidManifest(
    withExpoPlist(config, (file) => {
      file.modResults.EXUpdatesRequestHeaders = { 'expo-channel-name': ios };
      return file;
    }),
    (file) => {
      addMetaDataItemToMainApplication(
        getMainApplicationOrThrow(file.modResults),
        'expo.modules.updates.UPDATES_CONFIGURATION_REQUEST_HEADERS_KEY',
        JSON.stringify({ 'expo-channel-name': android }),
      );
      return file;
    },
  );
