// What works in Jest and in a browser, and not on the phone; and what the app has a block of its own for.

const LACKING = "The phone's engine lacks it.";
const anyObject = (message, ...names) => names.map((property) => ({ property, message }));
const of = (object, message, ...names) => names.map((property) => ({ object, property, message }));
const instead = (name, message, ...importNames) => ({ name, importNames, message });

export default {
  files: ['src/**/*.{ts,tsx}'],
  ignores: ['**/*.test.*', '**/*.web.*', '**/web-page/**'],
  rules: {
    'no-restricted-properties': [
      'error',
      ...anyObject(LACKING, 'toSorted', 'groupBy', 'fromAsync', 'formatRange', 'throwIfAborted', 'getSetCookie'),
      ...of('Intl', LACKING, 'RelativeTimeFormat', 'ListFormat', 'PluralRules', 'Segmenter', 'DisplayNames'),
      ...of('Intl', LACKING, 'DurationFormat', 'Locale', 'supportedValuesOf'),
      ...of('RegExp', LACKING, 'escape'),
      ...of('AbortSignal', LACKING, 'abort'),
      ...of('Response', LACKING, 'json'),
      ...anyObject('It calls into Java each time: use `byLocale`.', 'localeCompare'),
      ...anyObject('It calls into Java each time: use `toLowerCase`.', 'toLocaleLowerCase', 'toLocaleUpperCase'),
      ...anyObject(
        'It makes a formatter each time: keep one.',
        'toLocaleString',
        'toLocaleDateString',
        'toLocaleTimeString',
      ),
    ],
    'no-restricted-globals': [
      'error',
      ...['crypto', 'Buffer', 'localStorage', 'sessionStorage', 'document', 'window', 'confirm'].map((name) => ({
        name,
        message: 'The phone has none: see src/platform.',
      })),
    ],
    'no-restricted-imports': [
      'error',
      instead('react-native', 'It loses what is typed while the app changes the text: use `TextField`.', 'TextInput'),
      instead(
        'react-native-safe-area-context',
        'It is first drawn under the bars, and then jumps: use `useSafeAreaInsets`.',
        'SafeAreaView',
      ),
      instead('expo-router', 'It decodes twice: use `useRouteParams`.', 'useLocalSearchParams'),
    ],
  },
};
