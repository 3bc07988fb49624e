/*
 * Shows the snoozed and the archived sessions in one list and lets each be brought back. Two
 * queries feed it: the archived sessions have their own, and the snoozed ones are picked out of
 * the usual list. `archivedItems` joins both into flat items, `draw` turns each item into a
 * heading, a hint or a card, and `PutAway` sends the change when its row is swiped or its key
 * pressed. Only the archived query decides between loading, error and content.
 */
import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { archivedThreadsQuery, threadsQuery } from '@/core/hub/threads/queries';
import { isSnoozed } from '@/core/session/session-lists';
import type { Thread } from '@/core/session/thread';
import { useProjectKey } from '@/data/projects/use-project-key';
import { counted } from '@/lib/counted';
import { go } from '@/shell/go';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { withStates } from '@/ui/components/feedback/query-states';
import { Key } from '@/ui/components/keys/key';
import { CardCell } from '@/ui/components/lists/card-cell';
import { ListHeading } from '@/ui/components/lists/list-heading';
import { RowList } from '@/ui/components/lists/row-list';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { Aside } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

import { action, DONE_TEXT, patchFor } from './session-actions';
import type { SessionCell } from './session-cells';
import { sessionCells } from './session-cells';
import { SessionRow } from './session-row';
import { SwipeRow } from './swipe-row';
import { useThreadAction } from './thread-action';

/**
 * `draw` tells the items apart by `kind`, so a new kind needs a case there too.
 */
type ArchivedItem = { kind: 'snoozed'; key: string; count: number } | { kind: 'hint'; key: string } | SessionCell;

/**
 * Heading and hint come only with sessions to stand above. Two snoozed and no archived sessions
 * give the heading with count 2 and their cells, but no hint.
 */
const archivedItems = (archived: Thread[], snoozed: Thread[]): ArchivedItem[] => [
  ...(snoozed.length > 0 ? [{ kind: 'snoozed', key: 'snoozed', count: snoozed.length } as const] : []),
  ...sessionCells(snoozed),
  ...(archived.length > 0 ? [{ kind: 'hint', key: 'hint' } as const] : []),
  ...sessionCells(archived),
];

/** The sessions that were put away, for good or for now. */
export function ArchivedScreen() {
  const archived = useQuery(archivedThreadsQuery);
  // `now` is the time when the list was last read, not the clock, so a render in between gives the
  // same snoozed sessions. Before the first answer it is 0 and the list is empty.
  const { data: listed = [], dataUpdatedAt: now } = useQuery(threadsQuery());
  // Nothing waits for this list: until it is there, the snoozed part is simply left out.
  const snoozed = listed.filter((thread) => isSnoozed(thread, now));
  // The count in the header is that of the archived sessions alone, and it is missing until they
  // have been read.
  return (
    <Screen>
      <ScreenHeader title="Archived" subtitle={archived.data && counted(archived.data.length, 'session')} />
      <RowList
        items={withStates(archived, (threads) => archivedItems(threads, snoozed))}
        draw={draw}
        empty={
          <EmptyState
            icon="archive"
            title="Nothing archived"
            body="Archived sessions wait here. Bring one back to go on with it."
          />
        }
        onRefresh={archived.refetch}
      />
    </Screen>
  );
}

function draw(item: ArchivedItem) {
  switch (item.kind) {
    case 'snoozed':
      return <ListHeading label="Snoozed" count={item.count} />;
    case 'hint':
      return <Aside style={styles.block}>Swipe right or press Bring back to put a session in your list again.</Aside>;
    case 'session':
      return (
        <CardCell first={item.first} last={item.last}>
          <PutAway thread={item.thread} />
        </CardCell>
      );
  }
}

function PutAway({ thread }: { thread: Thread }) {
  const { id, state } = thread;
  // Whatever is not archived came from the snoozed list, so it is woken.
  const back = action(state === 'archived' ? 'unarchive' : 'wake');
  const projectKey = useProjectKey();
  // Every row has its own mutation. `variables` may be read only after `isPending`, since there
  // are none before the first press.
  const { mutate, isPending, variables } = useThreadAction();
  // Swipe and key share this function. `back.id` picks both the patch and the text shown when it
  // is done, so the two can't drift apart. The date is taken at the press, not when the row was
  // drawn.
  const bringBack = () => mutate({ id, body: patchFor(back.id, new Date()) ?? {}, done: DONE_TEXT[back.id] });
  return (
    <SwipeRow testID={`swipe-row-${id}`} left={[back]} right={[]} onAct={bringBack}>
      <View style={styles.row}>
        <View style={styles.session}>
          <SessionRow
            thread={thread}
            projectKey={projectKey(thread.project_id)}
            titleLines={3}
            onPress={() => go.session(id)}
          />
        </View>
        <View style={styles.key}>
          <Key
            testID={`bring-back-${id}`}
            icon={back.icon}
            label={back.label}
            size="sm"
            busy={isPending && variables.id === id}
            onPress={bringBack}
          />
        </View>
      </View>
    </SwipeRow>
  );
}

/**
 * The `minWidth` of the session is what makes the row wrap: without it the session would shrink
 * and the key would stay beside it. `flex-end` keeps a wrapped key at the right edge.
 */
const styles = StyleSheet.create({
  block: { paddingHorizontal: SPACE.lg, paddingVertical: SPACE.md },
  // With large texts the key stands under the session, not beside it.
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    paddingRight: SPACE.md,
  },
  session: { flex: 1, minWidth: 200, marginRight: -SPACE.sm },
  key: { paddingVertical: SPACE.sm },
});
