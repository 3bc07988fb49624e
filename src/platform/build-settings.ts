import Constants from 'expo-constants';

import type { BuildSettings } from './build-settings-type';

// Set in app.config.ts.
export const buildSettings = Constants.expoConfig?.extra as BuildSettings;
