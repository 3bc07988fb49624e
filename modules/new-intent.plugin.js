// When a link leads to a screen that Android had ended, the screen starts with its old intent and is then told the new one.
// That is before the app's JavaScript, which asks for the screen's own intent once it runs.
const { withMainActivity } = require('expo/config-plugins');

const START = 'class MainActivity : ReactActivity() {\n';
const MARK = 'private var wasInFront =';
const TAKE_UP = `  ${MARK} false

  override fun onResume() {
    super.onResume()
    wasInFront = true
  }

  override fun onNewIntent(intent: android.content.Intent) {
    if (!wasInFront) setIntent(intent)
    super.onNewIntent(intent)
  }

`;

module.exports = (config) =>
  withMainActivity(config, (config) => {
    const { contents } = config.modResults;
    if (contents.includes(MARK)) return config;
    if (!contents.includes(START)) throw new Error('The project template names its activity in another way.');
    config.modResults.contents = contents.replace(START, START + TAKE_UP);
    return config;
  });
