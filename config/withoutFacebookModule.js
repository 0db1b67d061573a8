const { withPodfile } = require('expo/config-plugins');

/**
 * Facebook's package is also an Expo module for iOS, which is linked in another way than the rest. No build
 * needs it: `src/platform/vendors.ts` starts the library, and the module calls what Facebook's SDK has dropped
 * since 18.0.2, so it doesn't compile.
 */
module.exports = (config) =>
  withPodfile(config, (podfile) => {
    podfile.modResults.contents = podfile.modResults.contents.replace(
      /use_expo_modules!$/m,
      "use_expo_modules!(exclude: ['react-native-fbsdk-next'])",
    );
    return podfile;
  });
