// What sets a release apart from the project template's. The template signs it with a debug key that everybody has, and
// an update is trusted by its key: anybody could build one.
const { AndroidConfig, withAndroidManifest, withAppBuildGradle, withGradleProperties } = require('expo/config-plugins');

const MARK = '// The key of a release';

/**
 * Gradle reads the key from the environment while it builds, so that no password is written into the project. A relative
 * path begins in the app's own folder, as `android` is made anew with each build.
 */
const SIGNING = `
${MARK}
def keySettings = ['ORVANE_KEYSTORE', 'ORVANE_KEYSTORE_PASSWORD', 'ORVANE_KEY_ALIAS', 'ORVANE_KEY_PASSWORD']
def hasReleaseKey = keySettings.every { System.getenv(it) }
android.buildTypes.release.signingConfig = !hasReleaseKey ? null : android.signingConfigs.create('release') {
    storeFile = rootDir.parentFile.toPath().resolve(System.getenv('ORVANE_KEYSTORE')).toFile()
    storePassword = System.getenv('ORVANE_KEYSTORE_PASSWORD')
    keyAlias = System.getenv('ORVANE_KEY_ALIAS')
    keyPassword = System.getenv('ORVANE_KEY_PASSWORD')
}
gradle.taskGraph.whenReady { graph ->
    if (!hasReleaseKey && graph.hasTask(':app:preReleaseBuild')) {
        throw new GradleException("A release needs a key of its own: set \${keySettings.join(', ')}.")
    }
}
`;

const withReleaseKey = (config) =>
  withAppBuildGradle(config, (config) => {
    if (!config.modResults.contents.includes(MARK)) config.modResults.contents += SIGNING;
    return config;
  });

const withPlainHttp = (config, allowed) =>
  withAndroidManifest(config, (config) => {
    const app = AndroidConfig.Manifest.getMainApplicationOrThrow(config.modResults);
    app.$['android:usesCleartextTraffic'] = String(allowed);
    return config;
  });

const withProperties = (config, platform) =>
  withGradleProperties(config, (config) => {
    for (const property of config.modResults) {
      // With the template's 512 MB for classes, the check of a release runs out of memory.
      if (property.key === 'org.gradle.jvmargs')
        property.value = property.value.replace(/MaxMetaspaceSize=\w+/, 'MaxMetaspaceSize=1024m');
      // The template builds for four kinds of processor. An update needs only one, and would otherwise be several times as
      // large.
      if (property.key === 'reactNativeArchitectures' && platform === 'android-arm64') property.value = 'arm64-v8a';
    }
    return config;
  });

module.exports = (config, { plainHttp, platform }) =>
  withProperties(withPlainHttp(withReleaseKey(config), plainHttp), platform);
