const { AndroidConfig, withAndroidManifest, withExpoPlist } = require('expo/config-plugins');

const { addMetaDataItemToMainApplication, getMainApplicationOrThrow } = AndroidConfig.Manifest;

/**
 * Has each phone ask for the production updates of its own platform: Expo's setting holds one header for both.
 * Only a header that the build has can be replaced later, by that of another deployment.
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
