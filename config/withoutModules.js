const { withPodfile } = require('expo/config-plugins');

/**
 * Leaves Expo modules out of the iOS project. Other libraries are linked differently: react-native.config.js excludes
 * those.
 */
module.exports = (config, names) =>
  withPodfile(config, (podfile) => {
    podfile.modResults.contents = podfile.modResults.contents.replace(
      /use_expo_modules!$/m,
      `use_expo_modules!(exclude: ${JSON.stringify(names)})`,
    );
    return podfile;
  });
