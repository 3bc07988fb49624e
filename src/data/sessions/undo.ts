import type { ThreadChange } from '@/core/hub/threads/records';
import type { Thread } from '@/core/session/thread';

export interface Undo {
  /** What was done. */
  text: string;
  /** The change that takes it back. */
  revert: ThreadChange;
}

/**
 * How a change is undone that takes a session out of sight; nothing for any other change. `thread` is the session
 * before the change.
 */
export function undoOf(change: ThreadChange, thread: Thread, now: Date): Undo | undefined {
  if (change.archived && thread.state !== 'archived') {
    return { text: `Archived “${thread.title}”`, revert: { archived: false } };
  }
  if (change.settled && !thread.settled_at) {
    return { text: `Settled “${thread.title}”`, revert: { settled: false } };
  }
  if (change.snoozed_until && Date.parse(change.snoozed_until) > now.getTime()) {
    const revert = { snoozed_until: thread.snoozed_until || now.toISOString() };
    return { text: `Snoozed “${thread.title}”`, revert };
  }
  return undefined;
}
