import Constants from 'expo-constants';

import type { BuildSettings } from './build-settings-type';

/** The browser build talks to the hub that served it. */
export const buildSettings: BuildSettings = {
  ...(Constants.expoConfig?.extra as BuildSettings),
  hub: globalThis.location?.origin ?? '',
};
