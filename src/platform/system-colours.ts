import { Appearance } from 'react-native';

let chosen = false;

/** Makes the system's dialogs as light or dark as the app. With "system" they follow the phone. */
export function setSystemColours(mode: 'system' | 'light' | 'dark') {
  // Until the app sets a mode, the oldest phones turn dark to save their battery. "system" must not end that.
  if (mode === 'system' && !chosen) return;
  chosen = true;
  Appearance.setColorScheme(mode === 'system' ? 'unspecified' : mode);
}
