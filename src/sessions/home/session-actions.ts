// What people do with a session from a list. The swipe keys of its row, its menu and the archive share these rules.
import type { ThreadChange } from '@/core/hub/threads/records';
import { isSnoozed } from '@/core/session/session-lists';
import type { Thread } from '@/core/session/thread';
import type { IconName } from '@/ui/components/marks/icon-paths';
import { LIVE_STATES } from '@/ui/components/marks/state-colours';
import type { ColourTokens } from '@/ui/theme/color-tokens';

export interface SessionAction {
  id: SessionActionId;
  label: string;
  icon: IconName;
  danger?: boolean;
  /** Of its swipe key. */
  colour: keyof ColourTokens;
  /** What it changes. For an action with a time in it, see `patchFor`. */
  change?: ThreadChange;
}

export type SessionActionId = keyof typeof ACTIONS;

const ACTIONS = {
  pin: { label: 'Pin', icon: 'pin', colour: 'accent-2', change: { pinned: true } },
  unpin: { label: 'Unpin', icon: 'pin', colour: 'accent-2', change: { pinned: false } },
  read: { label: 'Mark read', icon: 'check', colour: 'color-accent', change: { unread: false } },
  unread: { label: 'Mark unread', icon: 'mail', colour: 'color-accent', change: { unread: true } },
  snooze: { label: 'Snooze', icon: 'calendar', colour: 'color-warning' },
  wake: { label: 'Wake now', icon: 'sun', colour: 'color-warning' },
  settle: { label: 'Settle', icon: 'checkCircle', colour: 'color-success', change: { settled: true } },
  unsettle: { label: 'Back to the list', icon: 'reopen', colour: 'color-success', change: { settled: false } },
  archive: { label: 'Archive', icon: 'archive', colour: 'color-danger', change: { archived: true }, danger: true },
  unarchive: { label: 'Bring back', icon: 'reopen', colour: 'color-accent', change: { archived: false } },
} as const satisfies Record<string, Omit<SessionAction, 'id'>>;

export const DONE_TEXT: Record<SessionActionId, string> = {
  pin: 'Pinned',
  unpin: 'Unpinned',
  read: 'Marked read',
  unread: 'Marked unread',
  snooze: 'Snoozed',
  wake: 'Back in the list',
  settle: 'Settled',
  unsettle: 'Back in the list',
  archive: 'Archived',
  unarchive: 'Brought back',
};

export const action = (id: SessionActionId): SessionAction => ({ id, ...ACTIONS[id] });

/** The change that an action sends. A snooze sends none yet, as the person picks its end first. */
export const patchFor = (id: SessionActionId, now: Date): ThreadChange | undefined =>
  id === 'wake' ? { snoozed_until: now.toISOString() } : action(id).change;

/** Everything that can be done with the session now, in the order of its menu. */
export function rowActions(thread: Thread, now: Date): SessionAction[] {
  if (thread.state === 'archived' || thread.archived_at) return [action('unarchive')];
  const ids: SessionActionId[] = [
    thread.pinned_at ? 'unpin' : 'pin',
    thread.unread ? 'read' : 'unread',
    isSnoozed(thread, now.getTime()) ? 'wake' : 'snooze',
  ];
  // A session that is at work cannot be put away.
  if (!LIVE_STATES.has(thread.state)) ids.push(thread.settled_at ? 'unsettle' : 'settle', 'archive');
  return ids.map(action);
}

const LEFT: SessionActionId[] = ['read', 'unread', 'unarchive'];
const RIGHT: SessionActionId[] = ['pin', 'unpin', 'settle', 'unsettle', 'snooze'];

/** The keys on either side of the row. */
export function swipeActions(thread: Thread, now = new Date()): { left: SessionAction[]; right: SessionAction[] } {
  const offered = rowActions(thread, now);
  const among = (ids: SessionActionId[]) => ids.flatMap((id) => offered.filter((each) => each.id === id));
  return { left: among(LEFT), right: among(RIGHT).slice(0, 2) };
}
