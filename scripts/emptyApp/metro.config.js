const { resolve } = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');

const repository = resolve(__dirname, '../..');
const config = getDefaultConfig(__dirname);

// The same packages and the same output as the app's own.
config.watchFolders = [resolve(repository, 'node_modules')];
config.resolver.nodeModulesPaths = [resolve(repository, 'node_modules')];
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: false, inlineRequires: true },
});

module.exports = config;
