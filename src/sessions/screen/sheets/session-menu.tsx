// What the entries and pages of the session's sheet do.

import { connection } from '@/core/hub/client/connection';
import type { ThreadChange } from '@/core/hub/threads/records';
import type { Thread } from '@/core/session/thread';
import { useProjectKey } from '@/data/projects/use-project-key';
import type { ThreadPlan } from '@/data/sessions/records';
import { snoozeUntil } from '@/data/sessions/snooze';
import { undoOf } from '@/data/sessions/undo';
import { quietly } from '@/lib/quietly';
import type { SessionPage } from '@/sessions/menu/session-sheet';
import { SessionSheet } from '@/sessions/menu/session-sheet';
import { go } from '@/shell/go';
import { copyText } from '@/ui/components/feedback/copy-text';
import { toastError } from '@/ui/components/feedback/errors';
import { showToast } from '@/ui/components/feedback/toasts';
import { goBack } from '@/ui/components/pages/go-back';
import { useAfterDismiss } from '@/ui/hooks/use-after-dismiss';
import { useStillFocused } from '@/ui/hooks/use-on-screen';
import { sessionLink } from '@/ui/richtext/app-links';

import type { SessionCalls } from '../use-session-calls';

import type { CloseSheet, OpenSheet } from './use-open-sheet';

export interface SessionMenuProps {
  thread: Thread;
  page: SessionPage | undefined;
  /**
   * Passed through to the sheet untouched.
   */
  plan: ThreadPlan | undefined;
  /** The session is a Chief's chat. */
  chief: boolean;
  /** The number of the person's last message. */
  forkSeq: number | undefined;
  calls: SessionCalls;
  open: OpenSheet;
  close: CloseSheet;
  /**
   * Takes the number of the message to fork from, as the menu and the message sheet share one
   * fork.
   */
  onFork: (seq: number) => void;
  keepUnread: () => void;
}

/**
 * Turns the choices made in the sheet into calls, navigation or another sheet. Changes chosen in
 * the menu leave closing to others, while snoozing and archiving close their page once the hub has
 * agreed.
 */
export function SessionMenu(props: SessionMenuProps) {
  const { thread, page, plan, chief, forkSeq, calls, open, close, onFork, keepUnread } = props;
  const { id } = thread;
  const projectKey = useProjectKey()(thread.project_id);
  const closePage = () => close('page');
  // For an entry that opens another sheet. It needs onDismissed on the sheet below to go on.
  const { closeThen, onDismissed } = useAfterDismiss(closePage);
  // All changes made here pass through this, so each is checked for an undo.
  const change = (body: ThreadChange) => changeWithUndo(calls.update.run, thread, body);
  const stillFocused = useStillFocused();

  /** A change from one of the sheet's pages. When it fails, the page stays open. */
  const changeOnPage = (body: ThreadChange) =>
    quietly('change a session by its page', () => change(body).then(closePage));

  // The screen is told first, so that it already leaves the session unread while the request is
  // under way. Going back waits for the hub, so a failed change keeps the person here.
  async function markUnread() {
    keepUnread();
    await change({ unread: true });
    // The hub may have been slow, and the person may have left already.
    if (stillFocused()) goBack();
  }

  // Returns what each entry started, so that the caller can wait for it and catch its failure. An
  // unknown entry does nothing.
  function onMenu(entry: string) {
    switch (entry) {
      case 'info':
      case 'files':
      case 'agents':
      case 'graph':
      case 'device':
        // The entry is also the last part of the route, so a name added to these cases needs a
        // screen of the same name.
        return go.to({ pathname: `/session/[id]/${entry}`, params: { id } });
      case 'pin':
        // Switches by the time stamp: a session with one is unpinned, one without is pinned.
        // Settling works the same way.
        return change({ pinned: !thread.pinned_at });
      case 'unread':
        return thread.unread ? change({ unread: false }) : markUnread();
      case 'wake':
        // Waking ends the snooze by setting its end to now.
        return change({ snoozed_until: new Date().toISOString() });
      case 'settle':
        return change({ settled: !thread.settled_at });
      case 'archive':
        // The menu only brings a session back from the archive. Putting it there goes through the
        // page's own handler.
        return change({ archived: false });
      case 'fork':
        // Compared with undefined, so that a message numbered 0 could still be forked from.
        return forkSeq !== undefined && onFork(forkSeq);
      case 'toChat':
        // One value holds the sheet that is shown, so the page is closed before the next sheet is
        // opened.
        return closeThen(() => open({ kind: 'toChat' }));
      case 'copy':
        return copyText(sessionLink(connection().hub, thread, projectKey), 'Link copied');
      default:
        return undefined;
    }
  }

  // With the title “Fix login”, neither “ Fix login ” nor blank text sends anything.
  function rename(text: string) {
    const title = text.trim();
    return title === '' || title === thread.title ? undefined : change({ title });
  }

  return (
    <SessionSheet
      thread={thread}
      page={page}
      onPage={(next) => (next ? open({ kind: 'page', page: next }) : closePage())}
      canFork={forkSeq !== undefined}
      chief={chief}
      busy={calls.update.isPending}
      error={calls.update.error}
      plan={plan}
      // The screen's notice tells a failure.
      onAction={(entry) => void quietly('do what the menu of a session says', () => onMenu(entry))}
      onDismissed={onDismissed}
      onRename={rename}
      onSnooze={(choice) => changeOnPage({ snoozed_until: snoozeUntil(choice, new Date()).toISOString() })}
      onArchive={() => changeOnPage({ archived: true })}
    />
  );
}

/** A change that takes the session out of sight offers an undo, even after the person has left the screen. */
async function changeWithUndo(update: SessionCalls['update']['run'], thread: Thread, body: ThreadChange) {
  // Worked out before the update, while the thread still has the values to go back to.
  const undo = undoOf(body, thread, new Date());
  // A failure leaves here for the caller, and no undo is offered for a change that wasn't made.
  await update(body);
  if (!undo) return;
  // Calls the update directly, so taking back offers no further undo. It handles its own failure,
  // since the caller has finished by the time the toast is pressed.
  const takeBack = () => update(undo.revert).then(() => showToast('Undone'), toastError);
  showToast(undo.text, 'success', { label: 'Undo', onPress: takeBack });
}
