/*
 * Turns the updater's phase and numbers into the text that a person reads. The functions are pure:
 * they take the phase, sizes and times as arguments and keep no state. rowStatus chooses the line
 * by phase and leaves titles and progress to the other helpers.
 */
import { clamp } from '@/lib/clamp';

import type { UpdatePhase } from './update-state';
import { core } from './versions';

export const UPDATE_COPY = {
  available: 'Update available',
  update: 'Update',
  install: 'Install',
  skip: 'Skip this version',
  later: 'Later',
  cancel: 'Cancel',
  tryAgain: 'Try again',
  verifying: 'Checking the download…',
  allow: 'Allow installs from Orvane in the page that opened, then come back.',
  ready: 'The installer is open. Confirm there to update; your sign-in stays.',
  iosNote: 'On iPhone it arrives through TestFlight once that is set up.',
  checkNow: 'Check now',
  checking: 'Checking…',
  upToDate: 'Up to date',
  notChecked: 'Not checked yet',
} as const;

const MEGABYTE = 1024 * 1024;

/** "Orvane 1.4" for 1.4.0, "Orvane 1.4.2" for 1.4.2+7. */
export const versionTitle = (version: string) => `Orvane ${core(version).replace(/\.0$/, '')}`;

/** "12 of 48 MB". */
export const progressText = (written: number, total: number) =>
  `${Math.floor(written / MEGABYTE)} of ${Math.max(1, Math.round(total / MEGABYTE))} MB`;

/** From 0 to 1. */
export const progressShare = (written: number, total: number) => (total > 0 ? clamp(written / total, 0, 1) : 0);

/** How the app stands with its updates, in a few words. */
export function rowStatus(phase: UpdatePhase, upToDate: boolean, lastCheckedAt: number | null): string {
  // There is no default, so under strict type checks a new kind of phase without a case here does
  // not compile.
  switch (phase.kind) {
    case 'checking':
      return UPDATE_COPY.checking;
    case 'offer':
    case 'allow':
    case 'ready':
      // These three phases carry a release, and it stays "out" until it is installed.
      return `${versionTitle(phase.release.version)} is out`;
    case 'downloading':
      return progressText(phase.written, phase.total);
    case 'verifying':
      return UPDATE_COPY.verifying;
    case 'failed':
      return phase.message;
    case 'idle':
      // Both are needed: up to date without a time of a check still reads "Not checked yet".
      return upToDate && lastCheckedAt !== null ? UPDATE_COPY.upToDate : UPDATE_COPY.notChecked;
  }
}
