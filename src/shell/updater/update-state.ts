import type { Release } from './records';

export interface UpdateState {
  phase: UpdatePhase;
  /** When the hub last answered, in milliseconds. */
  lastCheckedAt: number | null;
  /** The version that the person does not want to be offered again. */
  skipped: string | null;
  /** The last check found nothing to offer. */
  upToDate: boolean;
}

export type UpdatePhase =
  | { kind: 'idle' }
  | { kind: 'checking' }
  | { kind: 'offer'; release: Release }
  /** Before the download, the person must let this app install packages. */
  | { kind: 'allow'; release: Release }
  | { kind: 'downloading'; release: Release; written: number; total: number }
  | { kind: 'verifying'; release: Release }
  /** The system's installer has the package. */
  | { kind: 'ready'; release: Release; file: string }
  /** Without a release it was the check for updates that failed. */
  | { kind: 'failed'; release: Release | null; message: string };
