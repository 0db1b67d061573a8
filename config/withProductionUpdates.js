const { AndroidConfig, withAndroidManifest, withExpoPlist } = require('expo/config-plugins');

const { addMetaDataItemToMainApplication, getMainApplicationOrThrow } = AndroidConfig.Manifest;

/**
 * Makes phones request the production updates of their own platform. Expo's own setting allows only one header for both
 * platforms. The app can replace this header later, to select another deployment, but only if the build contains it.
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
