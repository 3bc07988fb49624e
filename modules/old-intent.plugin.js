// When Android starts a screen that it had ended, it hands over the old intent again. Without this, the app would
// follow the link or push in it once more.
const { withMainActivity } = require('expo/config-plugins');

const START = '    super.onCreate(null)';
const MARK = 'val isStartedAgain =';
const FORGET = `    ${MARK} savedInstanceState != null ||
      (intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0
    if (isStartedAgain) {
      intent = android.content.Intent(android.content.Intent.ACTION_MAIN).setClass(this, MainActivity::class.java)
    }
`;

module.exports = (config) =>
  withMainActivity(config, (config) => {
    const { contents } = config.modResults;
    if (contents.includes(MARK)) return config;
    if (!contents.includes(START)) throw new Error('The project template starts its activity in another way.');
    config.modResults.contents = contents.replace(START, FORGET + START);
    return config;
  });
