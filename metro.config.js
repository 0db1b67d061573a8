const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// Tools and tests live beside the app but never go into it.
config.resolver.blockList = [/\/(sandbox|e2e|scripts|dist|build)\/.*/, /.*\.test\.tsx?$/].map(
  (pattern) => new RegExp(`^${__dirname.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')}${pattern.source}`),
);
// Screens are loaded when first needed: the home screen must not wait for the checkout's code.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: false, inlineRequires: true },
});

module.exports = config;
