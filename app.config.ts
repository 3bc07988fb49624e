import type { ExpoConfig } from 'expo/config';

// Build settings. Each has a default that works on a developer's machine; a release sets them in its environment.
const env = process.env;

// The only hub that the app works with. In the browser it is the page's own address.
const hub = env.ORVANE_HUB ?? 'http://10.0.2.2:4600';
const updatesOverHttp = env.ORVANE_UPDATES_OVER_HTTP === '1';
const platform = env.ORVANE_UPDATE_PLATFORM ?? 'android-arm64';

// The system's own dialogs have the colours of the default palette.
const ACCENT = '#2f55e4';
const ACCENT_ON_DARK = '#86a2ff';
const GROUND = { light: '#efece6', dark: '#141311' };
const ICON = './assets/icon.png';
const LAUNCHER_MARK = './assets/launcher-mark.png';

export default (): ExpoConfig => ({
  name: 'Orvane',
  slug: 'orvane',
  scheme: 'orvane',
  version: '1.0.0',
  icon: ICON,
  orientation: 'portrait',
  userInterfaceStyle: 'automatic',
  platforms: ['android', 'web'],
  android: {
    package: env.ORVANE_PACKAGE ?? 'org.quarnsoft.orvane',
    versionCode: Number(env.ORVANE_VERSION_CODE ?? 1),
    // Without this file Android gives the app no push token. Everything else works.
    googleServicesFile: env.ORVANE_PUSH_SETTINGS,
    adaptiveIcon: { foregroundImage: LAUNCHER_MARK, monochromeImage: LAUNCHER_MARK, backgroundColor: ACCENT },
    // The project template and some packages ask for these. The app draws over no other, records no sound, reads no
    // photos but those that are picked, and plans no notices that must outlast a restart of the phone.
    blockedPermissions: [
      'android.permission.SYSTEM_ALERT_WINDOW',
      'android.permission.RECORD_AUDIO',
      'android.permission.READ_MEDIA_IMAGES',
      'android.permission.RECEIVE_BOOT_COMPLETED',
    ],
  },
  web: { bundler: 'metro', output: 'single' },
  plugins: [
    ['expo-router', { sitemap: false }],
    'expo-secure-store',
    [
      'expo-splash-screen',
      { image: ICON, imageWidth: 96, backgroundColor: GROUND.light, dark: { backgroundColor: GROUND.dark } },
    ],
    ['expo-notifications', { icon: './assets/notification-mark.png', color: ACCENT, defaultChannel: 'sessions' }],
    'expo-font',
    'expo-image',
    // The app keeps its own content clear of the system's keys.
    ['expo-navigation-bar', { enforceContrast: false }],
    'expo-sharing',
    'expo-web-browser',
    './modules/orvane-updater/app.plugin.js',
    './modules/steady-screens.plugin.js',
    './modules/old-intent.plugin.js',
    './modules/new-intent.plugin.js',
    ['./modules/dialog-accent.plugin.js', { light: ACCENT, dark: ACCENT_ON_DARK }],
    ['./modules/release-build.plugin.js', { plainHttp: hub.startsWith('http:') || updatesOverHttp, platform }],
  ],
  experiments: { reactCompiler: true, typedRoutes: true },
  extra: {
    hub,
    updatePlatform: platform,
    updatesOverHttp,
    testBuild: env.ORVANE_TEST_BUILD === '1',
  },
});
