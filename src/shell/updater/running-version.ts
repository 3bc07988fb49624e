/*
 * Tells which version and build of the app is running.
 */
import { nativeApplicationVersion, nativeBuildVersion } from 'expo-application';

import { appVersion } from '@/platform/app-version';

export interface RunningVersion {
  version: string;
  /** 0 when it is not known. */
  build: number;
}

/**
 * An empty `appVersion` also gives way to "dev". A build that is missing or no number becomes 0.
 */
export const runningVersion = (): RunningVersion => ({
  version: nativeApplicationVersion ?? (appVersion || 'dev'),
  build: Number(nativeBuildVersion) || 0,
});
