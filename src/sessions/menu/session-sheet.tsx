// The one sheet for what can be done with a session as a whole, on its own screen, which says which of the sheet's pages
// is open. In a list of sessions it is `home/row-menu-sheet.tsx`.
import { useRef } from 'react';

import { isBusy } from '@/core/session/session-state';
import type { Thread } from '@/core/session/thread';
import type { ThreadPlan } from '@/data/sessions/records';
import type { SnoozeChoice } from '@/data/sessions/snooze';
import type { TextFieldHandle } from '@/platform/text-field-props';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { holdTaps } from '@/ui/components/keys/tap-shield';
import { Sheet } from '@/ui/components/sheets/sheet';
import { useKept } from '@/ui/hooks/use-kept';
import { useMinute } from '@/ui/hooks/use-now';

import { ArchivePage, MenuPage, RenamePage, SnoozePage } from './action-pages';
import { menuEntries } from './menu-entries';
import { MetersPanel } from './meters-panel';
import { MoveDevicePanel } from './move-device-panel';
import { PlanPanel } from './plan-panel';
import { SharePanel } from './share-panel';

const TITLES = {
  rename: 'Rename',
  snooze: 'Snooze until',
  archive: 'Archive this session?',
  share: 'Share with a guest',
  meters: 'Context and plan',
  plan: "The agent's plan",
  moveDevice: 'Continue on another device',
};

export type SessionPage = 'menu' | keyof typeof TITLES;

interface SessionSheetProps {
  thread: Thread;
  /** Undefined while the sheet is closed. */
  page: SessionPage | null | undefined;
  onPage: (page: SessionPage | null) => void;
  canFork: boolean;
  chief: boolean;
  /** A change of the session is on its way. */
  busy: boolean;
  /** Why the last change failed. The sheet shows it, as it covers the screen's own notice. */
  error?: unknown;
  plan?: ThreadPlan;
  onAction: (id: string) => void;
  onDismissed: () => void;
  /** While the promise that one of these three gives is open, a second press does nothing. */
  onRename: (text: string) => unknown;
  onSnooze: (choice: SnoozeChoice) => unknown;
  onArchive: () => unknown;
}

export function SessionSheet(props: SessionSheetProps) {
  const { thread, onPage, chief, busy, error } = props;
  const { value: page, open, opening } = useKept(props.page);
  const titleBox = useRef<TextFieldHandle>(null);
  const now = useMinute();
  const close = () => onPage(null);

  function choose(id: string) {
    const turns = id === 'snooze' || id === 'share' || id === 'moveDevice';
    if (turns || (id === 'archive' && thread.state !== 'archived')) {
      holdTaps();
      onPage(id);
    } else {
      close();
      props.onAction(id);
    }
  }

  return (
    <Sheet
      testID="session-sheet"
      open={open}
      page={page ?? undefined}
      title={page && page !== 'menu' ? TITLES[page] : thread.title || 'Session'}
      onClose={close}
      onShown={() => titleBox.current?.focus()}
      onDismissed={props.onDismissed}
    >
      {(page === 'rename' || page === 'snooze' || page === 'archive') && <ErrorNotice error={error} />}
      {page === 'menu' && (
        <MenuPage threadId={thread.id} entries={menuEntries(thread, now, props.canFork, chief)} onChoose={choose} />
      )}
      {page === 'rename' && (
        <RenamePage
          key={opening}
          ref={titleBox}
          title={thread.title}
          busy={busy}
          onRename={props.onRename}
          onClose={close}
        />
      )}
      {page === 'snooze' && <SnoozePage onSnooze={props.onSnooze} />}
      {page === 'archive' && (
        <ArchivePage title={thread.title} busy={busy} onArchive={props.onArchive} onCancel={close} />
      )}
      {page === 'share' && <SharePanel threadId={thread.id} />}
      {page === 'moveDevice' && <MoveDevicePanel threadId={thread.id} onMoving={close} />}
      {page === 'meters' && <MetersPanel thread={thread} chief={chief} />}
      {page === 'plan' && <PlanPanel plan={props.plan} live={isBusy(thread.state)} />}
    </Sheet>
  );
}
