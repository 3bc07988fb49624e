import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';

import { threadsQuery } from '@/core/hub/threads/queries';
import type { ThreadChange } from '@/core/hub/threads/records';
import type { Thread } from '@/core/session/thread';
import { usePreferences } from '@/data/preferences/queries';
import { holdTaps } from '@/ui/components/keys/tap-shield';

import type { SessionPage } from './row-menu-sheet';
import { SessionSheet } from './row-menu-sheet';
import type { SessionActionId } from './session-actions';
import { DONE_TEXT, patchFor } from './session-actions';
import { useThreadAction, withUndo } from './thread-action';

interface MenuState {
  open: boolean;
  /** The session as it was when the menu opened. It stays there while the sheet slides away. */
  thread: Thread;
  page: SessionPage;
}

/** One menu for all sessions of a screen, which draws `sheet` over its list. */
export function useSessionMenu() {
  const [menu, setMenu] = useState<MenuState>();
  const { confirm_archive, snooze_presets } = usePreferences();
  const { mutate } = useThreadAction();
  const { data: sessions } = useQuery({ ...threadsQuery(), subscribed: menu?.open ?? false });

  const close = () => setMenu((last) => last && { ...last, open: false });
  const show = (thread: Thread, page: SessionPage) => setMenu({ open: true, thread, page });

  function change(thread: Thread, body: ThreadChange, done: string) {
    close();
    mutate(withUndo(thread, body, done, new Date()));
  }

  function run(thread: Thread, id: SessionActionId) {
    const body = patchFor(id, new Date());
    // The sheet's next page comes to lie under the finger, and must not get the second tap.
    holdTaps();
    if (!body) show(thread, 'snooze');
    else if (id === 'archive' && confirm_archive) show(thread, 'archive');
    else change(thread, body, DONE_TEXT[id]);
  }

  const sheet = menu && (
    <SessionSheet
      {...menu}
      latest={sessions?.find(({ id }) => id === menu.thread.id) ?? menu.thread}
      snoozePresets={snooze_presets}
      onClose={close}
      onAct={run}
      onSnooze={(thread, { label, until }) =>
        change(thread, { snoozed_until: until.toISOString() }, `Snoozed: ${label.toLowerCase()}`)
      }
      onArchive={(thread) => change(thread, { archived: true }, DONE_TEXT.archive)}
    />
  );
  return { open: (thread: Thread) => show(thread, 'actions'), run, sheet };
}
