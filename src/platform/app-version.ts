import Constants from 'expo-constants';

/** As the app's configuration has it. */
export const appVersion = Constants.expoConfig?.version ?? '';
