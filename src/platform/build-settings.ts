import Constants from 'expo-constants';

import type { BuildSettings } from './build-settings-type';

// The settings are made in app.config.ts.
export const buildSettings = Constants.expoConfig?.extra as BuildSettings;
