import Constants from 'expo-constants';

/** The version in the app's configuration. */
export const appVersion = Constants.expoConfig?.version ?? '';
