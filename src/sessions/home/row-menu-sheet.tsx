import type { Thread } from '@/core/session/thread';
import { formatSoon } from '@/data/usage/times';
import { Key } from '@/ui/components/key';
import { ListRow } from '@/ui/components/list-row';
import { Sheet, SheetRows } from '@/ui/components/sheet';
import { Txt } from '@/ui/components/txt';
import { useKept } from '@/ui/hooks/use-kept';

import type { SessionActionId } from './session-actions';
import { rowActions } from './session-actions';
import { titleOf } from './session-words';
import type { SnoozeOption } from './snooze-options';

export type SessionPage = 'actions' | 'snooze' | 'archive';

export interface SessionSheetProps {
  thread: Thread | null;
  /** The same session as it is by now. */
  latest: Thread | null;
  page: SessionPage;
  now: Date;
  snoozes: SnoozeOption[];
  onClose: () => void;
  onAct: (thread: Thread, id: SessionActionId) => void;
  onSnooze: (thread: Thread, option: SnoozeOption) => void;
  onArchive: (thread: Thread) => void;
}

const TITLES = { snooze: 'Snooze until', archive: 'Archive this session?' };

/**
 * The sheet for one session of a list. Its pages are the menu, the choice of a snooze, and the question before
 * archiving.
 */
export function SessionSheet({ thread, latest, page, onClose, ...content }: SessionSheetProps) {
  const { value: shown, open } = useKept(thread);
  const { value: last } = useKept(latest);
  if (!shown || !last) return null;
  const title = titleOf(shown);
  return (
    <Sheet
      testID="session-sheet"
      open={open}
      onClose={onClose}
      title={page === 'actions' ? title : TITLES[page]}
      subtitle={page === 'actions' ? undefined : title}
    >
      <PageContent thread={shown} latest={last} page={page} {...content} />
    </Sheet>
  );
}

type PageContentProps = Omit<SessionSheetProps, 'onClose'> & { thread: Thread; latest: Thread };

function PageContent({ thread, latest, page, now, snoozes, onAct, onSnooze, onArchive }: PageContentProps) {
  switch (page) {
    case 'actions': {
      const offered = new Set(rowActions(latest, now).map(({ id }) => id));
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
              // The session may have begun to work meanwhile. No other row moves to where the finger is.
              disabled={!offered.has(id)}
              onPress={() => onAct(thread, id)}
            />
          ))}
        </SheetRows>
      );
    }
    case 'snooze':
      return (
        <>
          <SheetRows>
            {snoozes.map((option) => (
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
          <Txt variant="caption" tone="faint">
            It comes back unread at that time.
          </Txt>
        </>
      );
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
            onPress={() => onArchive(thread)}
          />
        </>
      );
  }
}
