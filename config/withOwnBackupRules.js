const { withAndroidManifest } = require('expo/config-plugins');

const OURS = ['android:dataExtractionRules', 'android:fullBackupContent'];

/** AppsFlyer brings backup rules of its own; Android builds nothing until it is told whose count. */
module.exports = (config) =>
  withAndroidManifest(config, (file) => {
    const { manifest } = file.modResults;
    manifest.$['xmlns:tools'] = 'http://schemas.android.com/tools';
    const application = manifest.application[0].$;
    const others = application['tools:replace']?.split(/\s*,\s*/) ?? [];
    // An entry that stands there twice fails the build as well.
    application['tools:replace'] = [...new Set([...others, ...OURS])].join(',');
    return file;
  });
