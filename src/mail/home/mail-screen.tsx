import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';

import { useToday } from '@/data/calendar/use-today';
import { mailboxShortName, unreadMail } from '@/data/mail/mailboxes';
import { mailboxesQuery, mailDraftsQuery, mailThreadsQuery } from '@/data/mail/queries';
import type { Mailbox, MailDraft, MailThread } from '@/data/mail/records';
import { go } from '@/shell/go';
import { useIslandSpace } from '@/shell/tabs/island';
import { failureOf, withStates } from '@/ui/components/feedback/query-states';
import { CardCell, CardRow, inCard } from '@/ui/components/lists/card-cell';
import { RowList } from '@/ui/components/lists/row-list';
import { LargeTitle } from '@/ui/components/pages/large-title';
import { Screen } from '@/ui/components/pages/screen';
import { EMPTY_LINE } from '@/ui/components/text/txt';
import { useBackKey } from '@/ui/hooks/use-back-key';
import { useListening } from '@/ui/hooks/use-on-screen';
import { BarKey } from '@/work/bar-key';

import { DraftRow } from './draft-row';
import { ALL_INBOXES, askOf, composeMailbox, placeAmong, placeKey, placeTitle } from './mail-places';
import { MailPlacesSheet } from './mail-places-sheet';
import { MailThreadRow, THREAD_INSET } from './mail-thread-row';
import { MailTools } from './mail-tools';
import { NoDrafts, NoMailbox, NoThreads } from './no-mail';
import { RowMenu } from './row-menu';
import { useThreadActions } from './thread-actions';
import { useStartDraft } from './use-start-draft';

type MailItem = { key: string; first: boolean; last: boolean } & (
  { kind: 'thread'; thread: MailThread; box?: string } | { kind: 'draft'; draft: MailDraft }
);

const draftItems = (drafts: MailDraft[]): MailItem[] =>
  inCard(drafts.map((draft) => ({ kind: 'draft' as const, key: draft.id, draft })));

function threadItems(threads: MailThread[], mailboxes: Mailbox[]): MailItem[] {
  const names = new Map(mailboxes.length > 1 ? mailboxes.map((box) => [box.id, mailboxShortName(box)]) : []);
  return inCard(
    threads.map((thread) => ({ kind: 'thread' as const, key: thread.id, thread, box: names.get(thread.mailbox_id) })),
  );
}

const openThread = ({ id }: MailThread) => go.to({ pathname: '/mail/[id]', params: { id } });

export function MailScreen() {
  const islandSpace = useIslandSpace();
  const subscribed = useListening();
  const today = useToday();
  const [chosenPlace, setPlace] = useState(ALL_INBOXES);
  const [search, setSearch] = useState('');
  const [unreadOnly, setUnreadOnly] = useState(false);
  const [placesOpen, setPlacesOpen] = useState(false);
  const [held, setHeld] = useState<MailThread>();

  const boxes = useQuery({ ...mailboxesQuery, subscribed });
  const drafts = useQuery({ ...mailDraftsQuery, subscribed });
  const mailboxes = boxes.data?.mailboxes ?? [];
  const noMailbox = boxes.data?.mailboxes.length === 0;
  const place = boxes.data ? placeAmong(chosenPlace, mailboxes) : chosenPlace;
  useBackKey(placeKey(place) !== placeKey(ALL_INBOXES) && (() => setPlace(ALL_INBOXES)));
  const inDrafts = place.kind === 'drafts' && !noMailbox;
  const filter = askOf(place, search, unreadOnly);
  const listing = !inDrafts && mailboxes.length > 0;
  const list = useQuery({ ...mailThreadsQuery(filter), enabled: listing, subscribed });

  const items = inDrafts
    ? withStates(drafts, draftItems)
    : withStates(
        {
          data: noMailbox ? [] : list.data?.threads,
          error: failureOf(boxes, list),
          isPlaceholderData: list.isPlaceholderData,
        },
        (threads) => threadItems(threads, mailboxes),
      );

  const act = useThreadActions();
  const toggleStar = ({ id, starred }: MailThread) => act({ id, action: starred ? 'unstar' : 'star' });

  const draw = (item: MailItem) =>
    item.kind === 'draft' ? (
      <CardRow first={item.first} last={item.last}>
        <DraftRow draft={item.draft} today={today} />
      </CardRow>
    ) : (
      <CardCell first={item.first} last={item.last} inset={THREAD_INSET}>
        <MailThreadRow
          thread={item.thread}
          today={today}
          box={item.box}
          onPress={openThread}
          onLongPress={setHeld}
          onStar={toggleStar}
        />
      </CardCell>
    );

  const unread = unreadMail(mailboxes);
  const subtitle = unread > 0 ? `${unread} unread` : 'Nothing unread';
  const header = (
    <>
      <LargeTitle
        title={placeTitle(place, mailboxes)}
        subtitle={noMailbox ? undefined : boxes.data ? subtitle : EMPTY_LINE}
        actions={!noMailbox && <Keys from={composeMailbox(place, mailboxes)} onPlaces={() => setPlacesOpen(true)} />}
      />
      <MailTools
        hidden={noMailbox || inDrafts}
        unreadOnly={unreadOnly}
        onUnreadOnly={setUnreadOnly}
        onSearch={setSearch}
      />
    </>
  );

  return (
    <Screen>
      <RowList
        testID="mail-list"
        header={header}
        items={items}
        draw={draw}
        empty={
          noMailbox ? (
            <NoMailbox canConnect={!!boxes.data?.can_connect} />
          ) : inDrafts ? (
            <NoDrafts />
          ) : (
            <NoThreads filter={filter} />
          )
        }
        onRefresh={() => (inDrafts ? drafts.refetch() : [boxes.refetch(), listing && list.refetch()])}
        bottom={islandSpace}
      />
      <RowMenu thread={held} home={filter} onClose={() => setHeld(undefined)} />
      <MailPlacesSheet
        open={placesOpen}
        onClose={() => setPlacesOpen(false)}
        mailboxes={mailboxes}
        drafts={drafts.data?.length ?? 0}
        current={place}
        onPick={setPlace}
      />
    </Screen>
  );
}

function Keys({ from, onPlaces }: { from: Mailbox | undefined; onPlaces: () => void }) {
  const { start, busy } = useStartDraft();
  return (
    <>
      <BarKey testID="mail-places-open" icon="inbox" label="Mailboxes and folders" kind="glass" onPress={onPlaces} />
      {from && (
        <BarKey
          testID="mail-compose"
          icon="compose"
          label="New message"
          kind="primary"
          disabled={busy}
          onPress={() => start({ kind: 'new', mailbox_id: from.id })}
        />
      )}
    </>
  );
}
