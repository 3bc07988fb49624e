// When something changes that the app's activity does not name, Android starts its screens anew, and what was half-written
// in them is gone: so it does for a keyboard that connects, for another language or for larger letters.
const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

const BORNE = ['navigation', 'locale', 'layoutDirection', 'fontScale'];

module.exports = (config) =>
  withAndroidManifest(config, (config) => {
    const { $ } = AndroidConfig.Manifest.getMainActivityOrThrow(config.modResults);
    const named = $['android:configChanges'].split('|');
    $['android:configChanges'] = [...new Set([...named, ...BORNE])].join('|');
    return config;
  });
