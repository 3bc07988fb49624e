import type { ExpoConfig } from 'expo/config';

// Build settings. Each has a default that works on a developer's machine; a release sets them in its environment.
const env = process.env;

export default (): ExpoConfig => ({
  name: 'Orvane',
  slug: 'orvane',
  scheme: 'orvane',
  version: '1.0.0',
  orientation: 'portrait',
  userInterfaceStyle: 'automatic',
  platforms: ['android', 'web'],
  android: {
    package: env.ORVANE_PACKAGE ?? 'com.orvane.phone',
    versionCode: Number(env.ORVANE_VERSION_CODE ?? 1),
  },
  web: { bundler: 'metro', output: 'single' },
  plugins: [
    'expo-router',
    'expo-secure-store',
    'expo-notifications',
    'expo-font',
    'expo-image',
    'expo-sharing',
    'expo-web-browser',
    './modules/orvane-updater/app.plugin.js',
  ],
  experiments: { reactCompiler: true, typedRoutes: true },
  extra: {
    // The only hub that the app works with. In the browser it is the page's own address.
    hub: env.ORVANE_HUB ?? 'http://10.0.2.2:4600',
    updatePlatform: env.ORVANE_UPDATE_PLATFORM ?? 'android-arm64',
    updatesOverHttp: env.ORVANE_UPDATES_OVER_HTTP === '1',
    testBuild: env.ORVANE_TEST_BUILD === '1',
  },
});
