import { nativeApplicationVersion, nativeBuildVersion } from 'expo-application';

import { appVersion } from '@/platform/app-version';

export const runningVersion = () => ({
  version: nativeApplicationVersion ?? (appVersion || 'dev'),
  /** 0 when it is not known. */
  build: Number(nativeBuildVersion) || 0,
});

export type RunningVersion = ReturnType<typeof runningVersion>;
