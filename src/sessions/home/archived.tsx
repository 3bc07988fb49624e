/*
 * Lists the archived sessions and lets each be brought back by a swipe or a key. One query feeds
 * the header, the rows and the states around them: notice and skeleton stand in the list's header,
 * and the empty state shows only after a successful read. Both ways of bringing back call
 * `bringBack`, which runs one mutation shared by all rows.
 */
import { useQuery } from '@tanstack/react-query';
import { FlatList, RefreshControl, StyleSheet, View } from 'react-native';

import { archivedThreadsQuery } from '@/core/hub/threads/queries';
import { counted } from '@/core/session/counted';
import type { Thread } from '@/core/session/thread';
import { go } from '@/shell/go';
import { CardCell } from '@/ui/components/card-cell';
import { EmptyState } from '@/ui/components/empty-state';
import { Key } from '@/ui/components/key';
import { Notice } from '@/ui/components/notice';
import { Screen } from '@/ui/components/screen';
import { ScreenHeader } from '@/ui/components/screen-header';
import { SkeletonRows } from '@/ui/components/skeleton';
import { Txt } from '@/ui/components/txt';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { DONE_TEXT } from './session-actions';
import { SessionRow } from './session-row';
import { SwipeRow } from './swipe-row';
import { useThreadAction } from './thread-action';
import { useProjectKey } from './use-project-key';

/** The sessions that were put away. */
export function Archived() {
  const { c } = useTheme();
  // With the default, `threads` is empty both before the first answer and when nothing is
  // archived, so `isSuccess` has to tell the two apart. When a later read fails, the old rows stay
  // under the notice, but the subtitle goes, as `isSuccess` is then false.
  const { data: threads = [], isSuccess, isPending, error, isRefetching, refetch } = useQuery(archivedThreadsQuery);
  const projectKey = useProjectKey();
  // As the rows share this mutation, a row must compare its id with `variables.id`, or every key
  // would look busy at once.
  const action = useThreadAction();

  // The row is not taken out here. It leaves when the query's data no longer hold the session.
  const bringBack = ({ id }: Thread) => action.mutate({ id, body: { archived: false }, done: DONE_TEXT.unarchive });

  // FlatList draws its empty component whenever `data` is empty, also while loading or after a
  // failure; the check there keeps "Nothing archived" from showing too early. A single session is
  // both first and last, so its card cell gets both flags.
  return (
    <Screen>
      <ScreenHeader title="Archived" subtitle={isSuccess ? counted(threads.length, 'session') : undefined} />
      <FlatList
        data={threads}
        keyExtractor={({ id }) => id}
        renderItem={({ item: thread, index }) => (
          <CardCell first={index === 0} last={index === threads.length - 1}>
            <SwipeRow thread={thread} onAct={() => bringBack(thread)}>
              <View style={styles.row}>
                <View style={styles.session}>
                  <SessionRow
                    thread={thread}
                    projectKey={projectKey(thread.project_id)}
                    onPress={() => go.session(thread.id)}
                  />
                </View>
                <Key
                  testID={`bring-back-${thread.id}`}
                  icon="reopen"
                  label="Bring back"
                  size="sm"
                  busy={action.isPending && action.variables.id === thread.id}
                  onPress={() => bringBack(thread)}
                />
              </View>
            </SwipeRow>
          </CardCell>
        )}
        ListHeaderComponent={
          <View style={styles.header}>
            {error && <Notice message={error.message} />}
            {isPending && <SkeletonRows />}
            {threads.length > 0 && (
              <Txt variant="small" tone="faint">
                Swipe right or press Bring back to put a session in your list again.
              </Txt>
            )}
          </View>
        }
        ListEmptyComponent={
          isSuccess ? (
            <EmptyState
              icon="archive"
              title="Nothing archived"
              body="Archived sessions wait here. Bring one back to go on with it."
            />
          ) : null
        }
        refreshControl={<RefreshControl refreshing={isRefetching} onRefresh={refetch} colors={[c['color-accent']]} />}
        contentContainerStyle={styles.content}
      />
    </Screen>
  );
}

/**
 * `flex: 1` leaves the session the width that the key beside it doesn't take.
 */
const styles = StyleSheet.create({
  content: { paddingBottom: SPACE.xl },
  header: { gap: SPACE.md, paddingHorizontal: SPACE.lg, paddingBottom: SPACE.md },
  row: { flexDirection: 'row', alignItems: 'center', paddingRight: SPACE.md },
  session: { flex: 1 },
});
