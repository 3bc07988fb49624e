import type { Thread } from '@/core/session/thread';
import { changeTotals } from '@/data/sessions/change-totals';
import { dotted } from '@/lib/dotted';

export interface DiffTally {
  files: number;
  added: number;
  removed: number;
}

/** Where a session works, and with what. */
export const whereLine = (thread: Thread | undefined, projectKey: string | undefined) =>
  thread ? dotted(projectKey, thread.branch, thread.model || thread.provider) : '';

/**
 * How many files have changed. The hub's list has some that its diff leaves out: binary files, and those beyond its
 * length.
 */
export function changeCount(diffText: string, fileCount: number): DiffTally {
  const totals = changeTotals(diffText);
  return { ...totals, files: Math.max(totals.files, fileCount) };
}
