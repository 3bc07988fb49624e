import { Appearance } from 'react-native';

let chosen = false;

/** Makes the system's dialogs light or dark as the app is. "system" leaves it to the phone. */
export function setSystemColours(mode: 'system' | 'light' | 'dark') {
  // The oldest phones turn dark to save their battery, for as long as nobody has said a word.
  if (mode === 'system' && !chosen) return;
  chosen = true;
  Appearance.setColorScheme(mode === 'system' ? 'unspecified' : mode);
}
