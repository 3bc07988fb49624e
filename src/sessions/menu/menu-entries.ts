/*
 * Builds the rows of a session's menu from the session, the time and two flags of the caller. The
 * array is written in the order of the screen, with `false` in the place of an entry that does not
 * apply, and the last step takes those out. Labels and ids are chosen here, but what an id does is
 * decided by the sheet that receives it.
 */
import { canMoveToDevice, guestSession } from '@/core/session/asks/device-move';
import { isSnoozed } from '@/core/session/session-lists';
import type { Thread } from '@/core/session/thread';
import type { IconName } from '@/ui/components/marks/icon-paths';

export interface MenuEntry {
  /**
   * Serves as the row's key, as part of its test id and as the value handed to `onChoose`, so it
   * has to be unique within one menu.
   */
  id: string;
  label: string;
  icon: IconName;
  detail?: string;
  danger?: boolean;
}

/** What the menu of a session offers. `canFork`: the conversation holds a message of the person's own. */
export function menuEntries(thread: Thread, now: number, canFork: boolean, chief = false): MenuEntry[] {
  const archived = thread.state === 'archived';
  // Depends on `now` as well as on the session, so Snooze and Wake can trade places with no change
  // to the thread. A snoozed session that is not archived gets Wake and Settle; an archived one
  // gets none of the three.
  const snoozed = isSnoozed(thread, now);
  const entries: (MenuEntry | false)[] = [
    { id: 'info', label: 'Info', icon: 'info', detail: 'Agent, branch, device, tokens' },
    { id: 'files', label: 'Files', icon: 'folder' },
    { id: 'agents', label: 'Agents', icon: 'users', detail: 'The main agent and its helpers' },
    { id: 'graph', label: 'Knowledge graph', icon: 'graph' },
    { id: 'device', label: 'Device', icon: 'smartphone', detail: "The Mac's simulators, live" },
    { id: 'pin', label: thread.pinned_at ? 'Unpin' : 'Pin', icon: 'pin' },
    { id: 'unread', label: thread.unread ? 'Mark read' : 'Mark unread', icon: 'mail' },
    !archived && !snoozed && { id: 'snooze', label: 'Snooze', icon: 'calendar' },
    !archived && snoozed && { id: 'wake', label: 'Wake now', icon: 'sun' },
    !archived && { id: 'settle', label: thread.settled_at ? 'Unsettle' : 'Settle', icon: 'checkCircle' },
    canFork &&
      !guestSession(thread) && {
        id: 'fork',
        label: 'Fork',
        icon: 'branch',
        detail: 'A new session from your last message',
      },
    !chief &&
      canMoveToDevice(thread) && {
        id: 'moveDevice',
        label: 'Continue on…',
        icon: 'machine',
        detail: 'Continue this session on another computer: yours or one shared with you',
      },
    { id: 'share', label: 'Share link', icon: 'link', detail: 'A read-only link for a guest' },
    { id: 'toChat', label: 'Share to a conversation', icon: 'chat', detail: 'A card people there can open' },
    { id: 'copy', label: 'Copy link', icon: 'copy' },
    { id: 'archive', label: archived ? 'Unarchive' : 'Archive', icon: 'archive', danger: !archived },
  ];
  // Only `false` is removed, so a condition above has to give a real boolean and not some other
  // falsy value.
  return entries.filter((entry) => entry !== false);
}
