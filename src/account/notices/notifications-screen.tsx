/*
 * Shows the notices as one flat list of headings and rows, with a menu for the notice that is
 * held. The query's result goes through noticeItems, which puts it in order, and draw turns each
 * item into a heading or a card cell. A press opens the notice, while a long press makes it the
 * subject of the menu, whose actions send their changes back under the notice's id. The switch for
 * the history changes the query itself, so showing it asks for other data and doesn't just reveal
 * rows.
 */
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useState } from 'react';

import { useReadAllNotices } from '@/data/notices/changes';
import { noticesQuery } from '@/data/notices/queries';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { toastError } from '@/ui/components/feedback/errors';
import { Key } from '@/ui/components/keys/key';
import { CardCell } from '@/ui/components/lists/card-cell';
import { ListHeading } from '@/ui/components/lists/list-heading';
import { RowList } from '@/ui/components/lists/row-list';
import { LargeTitle } from '@/ui/components/pages/large-title';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { ActionMenu } from '@/ui/components/sheets/action-menu';
import { EMPTY_LINE } from '@/ui/components/text/txt';
import { useKept } from '@/ui/hooks/use-kept';
import { useMinute } from '@/ui/hooks/use-now';
import { useOnce } from '@/ui/hooks/use-once';

import type { NoticeItem } from './notice-items';
import { noticeItems } from './notice-items';
import { NOTICE_INSET, NoticeRow } from './notice-row';
import { noticeActions } from './notice-rules';
import { useNoticeActions } from './use-notice-actions';

/** The hub's notices: those that are open, and on request those that are over. */
export function NotificationsScreen() {
  const [history, setHistory] = useState(false);
  // The open ones stay in their places while the history loads.
  const notices = useQuery({ ...noticesQuery(history), placeholderData: keepPreviousData });
  // The rows and the menu share this one moment, so the note on a muted row and the menu's Unmute
  // go by the same time.
  const now = useMinute();
  const { menuFor, setMenuFor, change, open } = useNoticeActions();
  const { value: subject, open: menuOpen } = useKept(menuFor);
  // With placeholder data the query already counts as successful, although the items still come
  // from the answer to the other query. Without the last check, the heading would show that
  // answer's number of resolved notices until the history arrives.
  const counted = history && notices.isSuccess && !notices.isPlaceholderData;

  // Handles the kinds of NoticeItem only; the query states that noticeItems can mix in are not
  // part of that type. There is no default, so a new kind without a case here would return
  // undefined and draw nothing.
  function draw(item: NoticeItem) {
    switch (item.kind) {
      case 'open':
        return <ListHeading label="Open" count={item.count} />;
      case 'history':
        return (
          <ListHeading
            label="History"
            count={counted ? item.count : undefined}
            action={
              <Key
                testID="toggle-history"
                label={history ? 'Hide history' : 'Show history'}
                kind="quiet"
                size="sm"
                onPress={() => setHistory(!history)}
              />
            }
          />
        );
      case 'notice':
        return (
          <CardCell first={item.first} last={item.last} inset={NOTICE_INSET}>
            <NoticeRow
              notice={item.notice}
              now={now}
              onPress={() => open(item.notice)}
              onLongPress={() => setMenuFor(item.notice)}
            />
          </CardCell>
        );
    }
  }

  return (
    <Screen testID="notifications">
      <ScreenHeader divider parent="/you" />
      <RowList<NoticeItem>
        header={<Title unread={notices.data?.unread} />}
        items={noticeItems(notices)}
        draw={draw}
        empty={
          <EmptyState
            icon="bell"
            title="All clear"
            body="Devices under load, usage limits, updates and failed deploys show here."
          />
        }
        onRefresh={notices.refetch}
      />
      <ActionMenu
        testID="notice-menu"
        open={menuOpen}
        onClose={() => setMenuFor(undefined)}
        title={subject?.title}
        actions={subject ? noticeActions(subject, now, (body) => change(subject.id, body)) : []}
      />
    </Screen>
  );
}

/**
 * The count is undefined until the first answer, and that must not read as "Nothing new". So
 * undefined gives the empty line, 3 gives "3 unread" and 0 gives "Nothing new".
 */
function Title({ unread }: { unread?: number }) {
  const readAllNotices = useReadAllNotices();
  // mutateAsync rejects when the hub refuses, unlike mutate. The catch belongs inside the
  // function, so that a failure ends as a toast and not as an unhandled rejection; `reading`
  // meanwhile keeps the key busy.
  const [readAll, reading] = useOnce(() => readAllNotices.mutateAsync().catch(toastError));
  return (
    <LargeTitle
      title="Notifications"
      subtitle={unread === undefined ? EMPTY_LINE : unread > 0 ? `${unread} unread` : 'Nothing new'}
      actions={<Key testID="read-all" label="Mark all read" kind="quiet" size="sm" busy={reading} onPress={readAll} />}
    />
  );
}
