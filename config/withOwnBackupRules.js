const { withAndroidManifest } = require('expo/config-plugins');

const OURS = ['android:dataExtractionRules', 'android:fullBackupContent'];

/** Gives our backup rules priority over those of AppsFlyer. Without a priority, the Android build fails. */
module.exports = (config) =>
  withAndroidManifest(config, (file) => {
    const { manifest } = file.modResults;
    manifest.$['xmlns:tools'] = 'http://schemas.android.com/tools';
    const application = manifest.application[0].$;
    const others = application['tools:replace']?.split(/\s*,\s*/) ?? [];
    // The build also fails if an entry is listed twice.
    application['tools:replace'] = [...new Set([...others, ...OURS])].join(',');
    return file;
  });
