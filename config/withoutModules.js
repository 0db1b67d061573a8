const { withPodfile } = require('expo/config-plugins');

/** Keeps Expo modules out of the iOS project: they are linked in another way than the rest (react-native.config.js). */
module.exports = (config, names) =>
  withPodfile(config, (podfile) => {
    podfile.modResults.contents = podfile.modResults.contents.replace(
      /use_expo_modules!$/m,
      `use_expo_modules!(exclude: ${JSON.stringify(names)})`,
    );
    return podfile;
  });
