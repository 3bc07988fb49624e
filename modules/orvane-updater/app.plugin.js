// What installing its own updates needs in the app's manifest: the permission, and the provider through which the system's
// installer reads the package.
const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

const PERMISSION = 'android.permission.REQUEST_INSTALL_PACKAGES';
const PROVIDER = {
  $: {
    'android:name': 'com.orvane.updater.UpdatesProvider',
    'android:authorities': '${applicationId}.updates',
    'android:exported': 'false',
    'android:grantUriPermissions': 'true',
  },
  'meta-data': [
    { $: { 'android:name': 'android.support.FILE_PROVIDER_PATHS', 'android:resource': '@xml/orvane_updates' } },
  ],
};

module.exports = (config) =>
  withAndroidManifest(AndroidConfig.Permissions.withPermissions(config, [PERMISSION]), (config) => {
    const app = AndroidConfig.Manifest.getMainApplicationOrThrow(config.modResults);
    // The manifest may have been changed by this plugin before.
    const others = (app.provider ?? []).filter(({ $ }) => $['android:name'] !== PROVIDER.$['android:name']);
    app.provider = [...others, PROVIDER];
    return config;
  });
