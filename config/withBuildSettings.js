const { readFileSync, writeFileSync } = require('node:fs');
const { join } = require('node:path');
const { withDangerousMod } = require('expo/config-plugins');

/**
 * Stores the settings in the generated projects. Xcode and Gradle read the app's configuration again, and Xcode never
 * gets your environment variables. Without the stored settings, they could build another brand, or an app that uses a
 * local shop.
 */
module.exports = (config) => {
  const { settings } = config.extra;
  const quote = (value) => `'${value.replaceAll("'", "'\\''")}'`;
  const variables = Object.entries({ ...settings, BRAND: settings.PROJECT })
    .map(([name, value]) => `export ${name}=${quote(value)}\n`)
    .join('');
  const withXcode = withDangerousMod(config, [
    'ios',
    (file) => {
      // Xcode also needs the path of Node.js. The installation of the pods adds this path only if the file is missing.
      // Leave out a path that no longer exists: Homebrew removes the old path with each update. Don't replace `if` with
      // `&&`: some build scripts of Expo would stop here.
      const path = quote(process.execPath);
      const node = `if [ -x ${path} ]; then export NODE_BINARY=${path}; fi\n`;
      writeFileSync(join(file.modRequest.platformProjectRoot, '.xcode.env.local'), variables + node);
      return file;
    },
  ]);
  return withDangerousMod(withXcode, [
    'android',
    (file) => {
      const script = join(file.modRequest.platformProjectRoot, 'gradlew');
      // Insert the variables after the first line. Replace those of an earlier run.
      const text = readFileSync(script, 'utf8').replace(/^(.*\n)(export .*\n)*/, (_, first) => first + variables);
      writeFileSync(script, text);
      return file;
    },
  ]);
};
