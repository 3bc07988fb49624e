// The keys of the system's dialogs, and its date picker, have the app's accent. The project template leaves them green.
const {
  AndroidConfig: { Colors, Styles },
  withAndroidColors,
  withAndroidColorsNight,
  withAndroidStyles,
} = require('expo/config-plugins');

const NAME = 'colorAccent';

const coloured = (value) => (config) => {
  config.modResults = Colors.assignColorValue(config.modResults, { name: NAME, value });
  return config;
};

const withStyle = (config) =>
  withAndroidStyles(config, (config) => {
    const style = { add: true, parent: Styles.getAppThemeGroup(), name: NAME, value: `@color/${NAME}` };
    config.modResults = Styles.assignStylesValue(config.modResults, style);
    return config;
  });

module.exports = (config, { light, dark }) =>
  withStyle(withAndroidColorsNight(withAndroidColors(config, coloured(light)), coloured(dark)));
