/*
 * Lists the sessions of an issue and offers a key to start another. The rows, the count and the
 * empty state all follow from one query, which the issue page also watches under the same key.
 * Pressing a row or the key only navigates, so nothing here changes a session itself.
 */
import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { STATE_LABELS } from '@/core/session/session-state';
import type { Thread, ThreadState } from '@/core/session/thread';
import { issueThreadsQuery } from '@/data/issues/queries';
import type { IssueRecord } from '@/data/issues/records';
import { issueBranch } from '@/data/models/prefill';
import { dotted } from '@/lib/dotted';
import { go } from '@/shell/go';
import { QueryState } from '@/ui/components/feedback/query-states';
import { Key } from '@/ui/components/keys/key';
import { RowCard } from '@/ui/components/lists/row-card';
import { RowPress } from '@/ui/components/lists/row-press';
import type { BadgeTone } from '@/ui/components/marks/badge';
import { Badge } from '@/ui/components/marks/badge';
import { Surface } from '@/ui/components/pages/surface';
import { Age } from '@/ui/components/text/age';
import { Detail, Txt } from '@/ui/components/text/txt';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { SPACE } from '@/ui/theme/tokens';
import { PageSection } from '@/work/page-section';

/** `dot` is set for a state in which the session does something, or waits. */
export const THREAD_BADGE_TONES: Record<ThreadState, { tone: BadgeTone; dot: boolean }> = {
  starting: { tone: 'accent', dot: true },
  working: { tone: 'accent', dot: true },
  waiting: { tone: 'warning', dot: true },
  failed: { tone: 'danger', dot: false },
  idle: { tone: 'neutral', dot: false },
  offline: { tone: 'neutral', dot: false },
  archived: { tone: 'neutral', dot: false },
};

/** The sessions that work on the issue, and the key that starts another. */
export function IssueSessions({ issue, canStart }: { issue: IssueRecord; canStart: boolean }) {
  // `subscribed` follows the focus, so the list is not redrawn for new data while its screen is
  // away, and catches up when it is back.
  const sessions = useQuery({ ...issueThreadsQuery(issue.id), subscribed: useFocused() });
  // This is false when `canStart` is, and the section then gets no key. It does not depend on the
  // query, so a session can be started while the list is loading or has failed.
  const startKey = canStart && (
    <View style={styles.start}>
      <Key
        testID="issue-start-session"
        icon="play"
        label="Start a session"
        kind="primary"
        size="sm"
        onPress={() => go.startSession(issue.project_id, issue.id)}
      />
    </View>
  );
  // The count is undefined until the sessions are read, so that the heading does not claim 0 too
  // early. The branch named in the empty state is derived from the issue's ref.
  return (
    <PageSection label="Sessions" count={sessions.data?.length} action={startKey}>
      <QueryState query={sessions} loading={false} empty={<NoSession branch={issueBranch(issue.ref)} />}>
        {(threads) => (
          <RowCard testID="issue-sessions" inset={SPACE.lg}>
            {threads.map((thread) => (
              <IssueSession key={thread.id} thread={thread} />
            ))}
          </RowCard>
        )}
      </QueryState>
    </PageSection>
  );
}

/**
 * The first words are a string in braces because JSX drops a space at the end of a line, and "on"
 * would then run into the branch. The full stop needs no such care, as the line break before it is
 * dropped too.
 */
const NoSession = ({ branch }: { branch: string }) => (
  <Surface kind="flat" gap={0}>
    <Detail>
      {'No session on this yet. One started here works on '}
      <Txt variant="monoSmall" tone="accent">
        {branch}
      </Txt>
      .
    </Detail>
  </Surface>
);

function IssueSession({ thread: { id, title, state, branch, model, provider, updated_at } }: { thread: Thread }) {
  // `||` also catches an empty title, which `??` would let through. The model below falls back to
  // the provider in the same way.
  const name = title || 'Untitled session';
  // The label holds just the name and the state, for example "Untitled session" followed by the
  // state's label; the branch, model and age are left out of it.
  return (
    <RowPress
      testID={`issue-session-${id}`}
      accessibilityLabel={`${name}, ${STATE_LABELS[state]}`}
      onPress={() => go.session(id)}
      style={styles.row}
    >
      <View style={styles.words}>
        <Txt variant="strong" numberOfLines={1}>
          {name}
        </Txt>
        <Txt variant="monoSmall" tone="faint" numberOfLines={1}>
          {dotted(branch, model || provider)}
        </Txt>
      </View>
      <View style={styles.state}>
        <Badge label={STATE_LABELS[state]} tone={THREAD_BADGE_TONES[state]?.tone} />
        <Age at={updated_at} />
      </View>
    </RowPress>
  );
}

/**
 * `words` takes the width that is left, so a long title is cut to its one line while the badge and
 * age keep their size.
 */
const styles = StyleSheet.create({
  start: { paddingVertical: SPACE.xs },
  row: { flexDirection: 'row', gap: SPACE.md, paddingHorizontal: SPACE.lg, paddingVertical: SPACE.md },
  words: { flex: 1, gap: SPACE.xxs },
  state: { alignItems: 'flex-end', gap: SPACE.xxs },
});
