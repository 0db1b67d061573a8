const { resolve } = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');

const repository = resolve(__dirname, '../..');
const config = getDefaultConfig(__dirname);

// Use the packages and output settings of the real app.
config.watchFolders = [resolve(repository, 'node_modules')];
config.resolver.nodeModulesPaths = [resolve(repository, 'node_modules')];
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: false, inlineRequires: true },
});

module.exports = config;
