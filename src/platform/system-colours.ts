import { Appearance } from 'react-native';

type Mode = 'system' | 'light' | 'dark';

let told: Mode = 'system';

/** Makes the system's dialogs light or dark as the app is. "system" leaves it to the phone. */
export function setSystemColours(mode: Mode) {
  if (mode !== told) Appearance.setColorScheme(mode === 'system' ? 'unspecified' : mode);
  told = mode;
}
