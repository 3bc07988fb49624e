const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// The router's native tabs bring a symbol font of a megabyte, which nothing here shows.
config.resolver.resolveRequest = (context, name, platform) =>
  name.startsWith('expo-symbols') ? { type: 'empty' } : context.resolveRequest(context, name, platform);

// A module is evaluated when it is first used, not when the app starts.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: true, inlineRequires: true },
});

module.exports = config;
