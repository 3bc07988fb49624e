// What people do with a session from a list. The swipe keys of its row, its menu and the archive share these rules.
import type { ThreadChange } from '@/core/hub/threads/records';
import { isSnoozed } from '@/core/session/session-lists';
import type { Thread } from '@/core/session/thread';
import type { IconName } from '@/ui/components/icon-paths';
import { LIVE_STATES } from '@/ui/components/state-colours';

export interface SessionAction {
  id: SessionActionId;
  label: string;
  icon: IconName;
  danger?: boolean;
}

export type SessionActionId = keyof typeof ACTIONS;

const ACTIONS = {
  pin: { label: 'Pin', icon: 'pin' },
  unpin: { label: 'Unpin', icon: 'pin' },
  read: { label: 'Mark read', icon: 'check' },
  unread: { label: 'Mark unread', icon: 'mail' },
  snooze: { label: 'Snooze', icon: 'calendar' },
  wake: { label: 'Wake now', icon: 'sun' },
  settle: { label: 'Settle', icon: 'checkCircle' },
  unsettle: { label: 'Back to the list', icon: 'reopen' },
  archive: { label: 'Archive', icon: 'archive', danger: true },
  unarchive: { label: 'Bring back', icon: 'reopen' },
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
export function patchFor(id: SessionActionId, now: Date): ThreadChange | undefined {
  switch (id) {
    case 'pin':
      return { pinned: true };
    case 'unpin':
      return { pinned: false };
    case 'read':
      return { unread: false };
    case 'unread':
      return { unread: true };
    case 'wake':
      return { snoozed_until: now.toISOString() };
    case 'settle':
      return { settled: true };
    case 'unsettle':
      return { settled: false };
    case 'archive':
      return { archived: true };
    case 'unarchive':
      return { archived: false };
    case 'snooze':
      return undefined;
  }
}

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
