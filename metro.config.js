const os = require('node:os');

const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// By itself the bundler leaves some processors idle: of two, one.
config.maxWorkers = os.availableParallelism();

// The router's native tabs bring a symbol font of a megabyte, which nothing here shows.
config.resolver.resolveRequest = (context, name, platform) =>
  name.startsWith('expo-symbols') ? { type: 'empty' } : context.resolveRequest(context, name, platform);

// A module is evaluated when it is first used, not when the app starts.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: true, inlineRequires: true },
});

module.exports = config;
