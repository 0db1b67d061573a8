const { withGradleProperties } = require('expo/config-plugins');

/** Gives Gradle more memory. With Expo's default, release builds can run out of memory. */
module.exports = (config) =>
  withGradleProperties(config, (file) => {
    const key = 'org.gradle.jvmargs';
    file.modResults = [
      ...file.modResults.filter((item) => item.key !== key),
      { type: 'property', key, value: '-Xmx4g -XX:MaxMetaspaceSize=1g' },
    ];
    return file;
  });
