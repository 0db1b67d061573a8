const { getDefaultConfig } = require('expo/metro-config');

const { buildSettings } = require('./config/build.settings');

const config = getDefaultConfig(__dirname);

// Bundles for the browser hold the build's settings: another brand or port must not get them from the cache.
config.cacheVersion = JSON.stringify(buildSettings());

// Tools and tests live beside the app but never go into it.
config.resolver.blockList = [/\/(sandbox|e2e|scripts|dist|build)\/.*/, /.*\.test\.tsx?$/].map(
  (pattern) => new RegExp(`^${__dirname.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')}${pattern.source}`),
);
// Screens are loaded when first needed: the home screen must not wait for the checkout's code.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: false, inlineRequires: true },
});

module.exports = config;
