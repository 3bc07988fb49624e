import { useQuery } from '@tanstack/react-query';
import { useCallback, useState } from 'react';

import { threadsQuery } from '@/core/hub/threads/queries';
import type { ThreadChange } from '@/core/hub/threads/records';
import type { Thread } from '@/core/session/thread';
import { usePreferences } from '@/data/preferences/queries';
import { holdTaps } from '@/ui/components/tap-shield';

import type { SessionPage } from './row-menu-sheet';
import { SessionSheet } from './row-menu-sheet';
import type { SessionActionId } from './session-actions';
import { DONE_TEXT, patchFor } from './session-actions';
import { snoozeOptions } from './snooze-options';
import { useThreadAction, withUndo } from './thread-action';

interface MenuState {
  /** The session as it was when the menu opened; null while the menu is closed. */
  thread: Thread | null;
  page: SessionPage;
  /** The time at which the page opened. */
  now: Date;
}

/**
 * One menu for all sessions of a screen, which draws `sheet` over its list. `open` and `run` stay the same functions,
 * as every row has them and would re-render for new ones.
 */
export function useSessionMenu() {
  const [menu, setMenu] = useState<MenuState>(() => ({ thread: null, page: 'actions', now: new Date() }));
  const { confirm_archive, snooze_presets } = usePreferences();
  const { mutate } = useThreadAction();
  const { data: sessions } = useQuery({ ...threadsQuery(), subscribed: menu.thread !== null });

  const close = useCallback(() => setMenu((last) => ({ ...last, thread: null })), []);

  const change = useCallback(
    (thread: Thread, body: ThreadChange, done: string) => {
      close();
      mutate(withUndo(thread, body, done, new Date()));
    },
    [close, mutate],
  );

  const open = useCallback((thread: Thread) => setMenu({ thread, page: 'actions', now: new Date() }), []);

  const run = useCallback(
    (thread: Thread, id: SessionActionId) => {
      const now = new Date();
      const body = patchFor(id, now);
      // The sheet's next page comes to lie under the finger, and must not get the second tap.
      holdTaps();
      if (!body) setMenu({ thread, page: 'snooze', now });
      else if (id === 'archive' && confirm_archive) setMenu({ thread, page: 'archive', now });
      else change(thread, body, DONE_TEXT[id]);
    },
    [change, confirm_archive],
  );

  const sheet = (
    <SessionSheet
      {...menu}
      latest={menu.thread && (sessions?.find(({ id }) => id === menu.thread?.id) ?? menu.thread)}
      snoozes={snoozeOptions(snooze_presets, menu.now)}
      onClose={close}
      onAct={run}
      onSnooze={(thread, { label, until }) =>
        change(thread, { snoozed_until: until.toISOString() }, `Snoozed: ${label.toLowerCase()}`)
      }
      onArchive={(thread) => change(thread, { archived: true }, DONE_TEXT.archive)}
    />
  );
  return { open, run, sheet };
}
