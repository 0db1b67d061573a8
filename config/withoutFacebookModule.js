const { withPodfile } = require('expo/config-plugins');

/** Facebook's package is also an Expo module for iOS, which is linked in another way than the rest. */
module.exports = (config) =>
  withPodfile(config, (podfile) => {
    podfile.modResults.contents = podfile.modResults.contents.replace(
      /use_expo_modules!$/m,
      "use_expo_modules!(exclude: ['react-native-fbsdk-next'])",
    );
    return podfile;
  });
