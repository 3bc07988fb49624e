import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { archivedThreadsQuery } from '@/core/hub/threads/queries';
import type { Thread } from '@/core/session/thread';
import { useProjectKey } from '@/data/projects/use-project-key';
import { counted } from '@/lib/counted';
import { go } from '@/shell/go';
import { CardCell } from '@/ui/components/card-cell';
import { EmptyState } from '@/ui/components/empty-state';
import { Key } from '@/ui/components/key';
import { withStates } from '@/ui/components/query-states';
import { RowList } from '@/ui/components/row-list';
import { Screen } from '@/ui/components/screen';
import { ScreenHeader } from '@/ui/components/screen-header';
import { Txt } from '@/ui/components/txt';
import { SPACE } from '@/ui/theme/tokens';

import { action, DONE_TEXT } from './session-actions';
import type { SessionCell } from './session-cells';
import { sessionCells } from './session-cells';
import { SessionRow } from './session-row';
import { SwipeRow } from './swipe-row';
import { useThreadAction } from './thread-action';

type ArchivedItem = { kind: 'hint'; key: string } | SessionCell;

const archivedItems = (threads: Thread[]): ArchivedItem[] =>
  threads.length === 0 ? [] : [{ kind: 'hint', key: 'hint' }, ...sessionCells(threads)];

/** The sessions that were put away. */
export function ArchivedScreen() {
  const archived = useQuery(archivedThreadsQuery);
  return (
    <Screen>
      <ScreenHeader title="Archived" subtitle={archived.data && counted(archived.data.length, 'session')} />
      <RowList
        items={withStates(archived, archivedItems)}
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
    case 'hint':
      return (
        <Txt variant="small" tone="faint" style={styles.block}>
          Swipe right or press Bring back to put a session in your list again.
        </Txt>
      );
    case 'session':
      return (
        <CardCell first={item.first} last={item.last}>
          <ArchivedSession thread={item.thread} />
        </CardCell>
      );
  }
}

function ArchivedSession({ thread }: { thread: Thread }) {
  const { id } = thread;
  const projectKey = useProjectKey();
  const { mutate, isPending, variables } = useThreadAction();
  const bringBack = () => mutate({ id, body: { archived: false }, done: DONE_TEXT.unarchive });
  return (
    <SwipeRow testID={`swipe-row-${id}`} left={[action('unarchive')]} right={[]} onAct={bringBack}>
      <View style={styles.row}>
        <View style={styles.session}>
          <SessionRow thread={thread} projectKey={projectKey(thread.project_id)} onPress={() => go.session(id)} />
        </View>
        <Key
          testID={`bring-back-${id}`}
          icon="reopen"
          label="Bring back"
          size="sm"
          busy={isPending && variables.id === id}
          onPress={bringBack}
        />
      </View>
    </SwipeRow>
  );
}

const styles = StyleSheet.create({
  block: { paddingHorizontal: SPACE.lg, paddingBottom: SPACE.md },
  row: { flexDirection: 'row', alignItems: 'center', paddingRight: SPACE.md },
  session: { flex: 1, marginRight: -SPACE.sm },
});
