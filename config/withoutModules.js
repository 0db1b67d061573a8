const { withPodfile } = require('expo/config-plugins');

/**
 * Leaves Expo modules out of the iOS project. To leave out other native libraries, use react-native.config.js.
 */
module.exports = (config, names) =>
  withPodfile(config, (podfile) => {
    podfile.modResults.contents = podfile.modResults.contents.replace(
      /use_expo_modules!$/m,
      `use_expo_modules!(exclude: ${JSON.stringify(names)})`,
    );
    return podfile;
  });
