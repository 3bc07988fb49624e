import { applicationId } from 'expo-application';

import type { PackageFacts } from '@/platform/app-packages';

import type { Release } from './records';
import { core } from './versions';

/** The name of this app's package. The system would install a package of another name beside this app. */
export const APP_PACKAGE = applicationId;

export interface Downloaded {
  release: Release;
  inspected: PackageFacts;
  /** The certificates of whoever signed the running app. */
  ownSigners: string[];
  runningBuild: number;
}

/** Gives what keeps a package from being installed, in words for the person; null when nothing does. */
export function checkDownloaded({ release, inspected, ownSigners, runningBuild }: Downloaded): string | null {
  const { sha256, packageName, versionName, versionCode, signers } = inspected;
  if (sha256.toLowerCase() !== release.sha256) {
    return "The download arrived damaged (its checksum is not the hub's). Try again.";
  }
  if (packageName !== APP_PACKAGE) return 'The download is not Orvane, so it was not installed.';
  if (versionName !== core(release.version)) {
    return 'The download is not the version the hub offered, so it was not installed.';
  }
  if (versionCode === null || versionCode <= runningBuild) {
    return 'The download is not newer than this app (older builds are never installed).';
  }
  if (ownSigners.length === 0 || inOrder(signers) !== inOrder(ownSigners)) {
    return 'The download is not signed like this app, so it was not installed.';
  }
  return null;
}

const inOrder = (signers: string[]) => JSON.stringify(signers.map((signer) => signer.toLowerCase()).sort());
