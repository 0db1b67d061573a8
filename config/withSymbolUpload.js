const { copyFileSync } = require('node:fs');
const { join, resolve } = require('node:path');
const { withDangerousMod } = require('expo/config-plugins');

/**
 * Copies Firebase's service file to `ios/`, because the script that uploads the symbols for crash reports doesn't find
 * the file in the app's folder below. Without the copy, iOS builds fail. Remove this plugin when
 * `@react-native-firebase/crashlytics` is newer than 26.4.0: its script looks in both folders.
 */
module.exports = (config) =>
  withDangerousMod(config, [
    'ios',
    (file) => {
      const { projectRoot, platformProjectRoot } = file.modRequest;
      const serviceFile = resolve(projectRoot, file.ios.googleServicesFile);
      copyFileSync(serviceFile, join(platformProjectRoot, 'GoogleService-Info.plist'));
      return file;
    },
  ]);
