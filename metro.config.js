const { getDefaultConfig } = require('expo/metro-config');

const { buildSettings } = require('./config/build.settings');

const config = getDefaultConfig(__dirname);

// Bundles for the browser contain the build's settings. Use a separate cache for each build. Otherwise a
// bundle could contain the settings of another brand or port.
config.cacheVersion = JSON.stringify(buildSettings());

// Tools and tests are in the same folder as the app, but must never be part of its bundle.
config.resolver.blockList = [/\/(sandbox|e2e|scripts|dist|build)\/.*/, /.*\.test\.tsx?$/].map(
  (pattern) => new RegExp(`^${__dirname.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')}${pattern.source}`),
);
// Load screens when they are first needed, so that the home screen doesn't wait for the checkout's code.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: false, inlineRequires: true },
});

module.exports = config;
