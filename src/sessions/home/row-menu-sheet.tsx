/*
 * Draws the pages of the session sheet and reports each choice through a callback, without
 * changing the session itself. The copy from the time of opening decides which actions are listed
 * and is what the callbacks receive. The latest copy decides which of them can still be pressed.
 */
import type { Thread } from '@/core/session/thread';
import { formatSoon } from '@/data/usage/times';
import { Key } from '@/ui/components/keys/key';
import { ListRow } from '@/ui/components/lists/list-row';
import { Sheet, SheetRows } from '@/ui/components/sheets/sheet';
import { Caption, Txt } from '@/ui/components/text/txt';
import { useMinute } from '@/ui/hooks/use-now';

import type { SessionActionId } from './session-actions';
import { rowActions } from './session-actions';
import { titleOf } from './session-words';
import type { SnoozeOption } from './snooze-options';
import { snoozeOptions } from './snooze-options';

export type SessionPage = 'actions' | 'snooze' | 'archive';

interface SessionSheetProps {
  open: boolean;
  /** The session as it was when the page opened. */
  thread: Thread;
  /** The same session as it is by now. */
  latest: Thread;
  page: SessionPage;
  snoozePresets: readonly number[];
  onClose: () => void;
  /**
   * A press need not close the sheet. In `useSessionMenu` an action without a change of its own
   * leads to the snooze page, and archiving may lead to the question first.
   */
  onAct: (thread: Thread, id: SessionActionId) => void;
  onSnooze: (thread: Thread, option: SnoozeOption) => void;
  onArchive: (thread: Thread) => void;
}

/**
 * The menu has no entry, as its heading is the title of the session. On the other pages that title
 * moves to the subtitle.
 */
const TITLES = { snooze: 'Snooze until', archive: 'Archive this session?' };

/**
 * The sheet for one session of a list. Its pages are the menu, the choice of a snooze, and the question before
 * archiving.
 */
export function SessionSheet({ open, onClose, ...content }: SessionSheetProps) {
  const { page, thread } = content;
  const title = titleOf(thread);
  return (
    <Sheet
      testID="session-sheet"
      open={open}
      onClose={onClose}
      title={page === 'actions' ? title : TITLES[page]}
      subtitle={page === 'actions' ? undefined : title}
    >
      <PageContent {...content} />
    </Sheet>
  );
}

type PageContentProps = Omit<SessionSheetProps, 'open' | 'onClose'>;

function PageContent({ thread, latest, page, snoozePresets, onAct, onSnooze, onArchive }: PageContentProps) {
  // Both calls of `rowActions` get the same `now`, so their results can differ only through the
  // session.
  const now = new Date(useMinute());
  // The session may have begun to work meanwhile. Its rows keep their places, as a finger may be on its way to one.
  const offered = new Set(rowActions(latest, now).map(({ id }) => id));
  switch (page) {
    // The rows come from `thread`, so an action that has become impossible stays in place,
    // disabled, and one that has only now become possible is not added.
    case 'actions':
      return (
        <SheetRows>
          {rowActions(thread, now).map(({ id, label, icon, danger }) => (
            <ListRow
              key={id}
              testID={`action-${id}`}
              title={label}
              icon={icon}
              tone={danger ? 'danger' : 'text'}
              chevron={id === 'snooze'}
              disabled={!offered.has(id)}
              onPress={() => onAct(thread, id)}
            />
          ))}
        </SheetRows>
      );
    // The labels, times and keys all come from the options, so each `choice` must be unique among
    // them. The chosen option is passed on whole, since the caller needs both its label and its
    // time.
    case 'snooze':
      return (
        <>
          <SheetRows>
            {snoozeOptions(snoozePresets, now).map((option) => (
              <ListRow
                key={option.choice}
                testID={`snooze-${option.choice}`}
                icon="calendar"
                title={option.label}
                value={formatSoon(option.until.toISOString(), now.getTime())}
                onPress={() => onSnooze(thread, option)}
              />
            ))}
          </SheetRows>
          <Caption>It comes back unread at that time.</Caption>
        </>
      );
    // The session can change while the question is on screen, so the key checks `offered` again
    // and is disabled once archiving is no longer possible.
    case 'archive':
      return (
        <>
          <Txt tone="muted">It leaves your lists and its device stops it. Bring it back from Archived at any time.</Txt>
          <Key
            testID="archive-confirm"
            icon="archive"
            label="Archive"
            kind="danger"
            wide
            disabled={!offered.has('archive')}
            onPress={() => onArchive(thread)}
          />
        </>
      );
  }
}
