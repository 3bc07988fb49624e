/*
 * Draws one repository's git state as a card and offers the next step with it. GitCard reads the
 * uncommitted diff and hands it to GitSteps, which adds the session's pulls and lets gitRows turn
 * both into labels, enabled flags and one primary step. Push and sync run here through useGitRun,
 * while commit and pull request go to the caller's callbacks. Errors of that diff and of push or
 * sync are reworded as advice before they are shown.
 */
import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { threadDiffQuery } from '@/core/hub/threads/queries';
import type { ThreadDiff } from '@/core/hub/threads/records';
import type { Thread } from '@/core/session/thread';
import { pullRef } from '@/data/pulls/orvane/merge';
import { threadOrvanePullsQuery } from '@/data/pulls/orvane/queries';
import { changeTotals } from '@/data/sessions/change-totals';
import { BRANCH } from '@/data/sessions/diff-source';
import { reviewDiffQuery } from '@/data/sessions/working-copy';
import { go } from '@/shell/go';
import { DiffCounts } from '@/ui/code/diff-counts';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { QueryState } from '@/ui/components/feedback/query-states';
import { Skeleton } from '@/ui/components/feedback/skeleton';
import { Key } from '@/ui/components/keys/key';
import { useTapsHeldFor } from '@/ui/components/keys/tap-shield';
import { ListRow } from '@/ui/components/lists/list-row';
import { RowCard } from '@/ui/components/lists/row-card';
import { Badge } from '@/ui/components/marks/badge';
import { Icon } from '@/ui/components/marks/icon';
import { Surface } from '@/ui/components/pages/surface';
import { Aside, Txt } from '@/ui/components/text/txt';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { changesHref } from '../panel-links';

import { asAdvice, withAdvice } from './git-advice';
import type { GitStep } from './git-rows';
import { branchState, GIT_TEXT, gitRows, openPullOf } from './git-rows';
import { useGitRun } from './use-git-run';

/**
 * Keyed by step, so a step's row and the large key below the card show the same icon.
 */
const STEP_ICONS = { commit: 'commit', push: 'push', pull: 'pullRequest' } as const;

interface GitCardProps {
  thread: Thread;
  repo: string;
  projectKey?: string;
  /**
   * Commit and pull request are only announced to the caller; nothing in the card waits for them
   * or shows their progress.
   */
  onCommit: () => void;
  onPullRequest: () => void;
}

/** One repository of a session as its device sees it, and the next step with it. */
export function GitCard(props: GitCardProps) {
  // With `subscribed` false the query neither fetches on its own nor rerenders the card, so a
  // screen out of focus stays quiet.
  const diff = useQuery({ ...threadDiffQuery(props.thread.id, 'uncommitted', props.repo), subscribed: useFocused() });
  return (
    <QueryState query={withAdvice(diff)} loading={<LoadingCard />}>
      {(uncommitted) => <GitSteps {...props} uncommitted={uncommitted} />}
    </QueryState>
  );
}

/**
 * The rest parameter `on` holds just the two callbacks, since the other props are taken out by
 * name. The diff is a prop here, so the hooks below can count on it being loaded.
 */
function GitSteps({ thread, repo, projectKey, uncommitted, ...on }: GitCardProps & { uncommitted: ThreadDiff }) {
  const pulls = useQuery({ ...threadOrvanePullsQuery(thread.id), subscribed: useFocused() }).data;
  // Stays undefined until the pulls have been read, and gitRows then counts the branch as having
  // no open pull.
  const pull = pulls && openPullOf(pulls, thread, repo, uncommitted.branch);
  const rows = gitRows(uncommitted, pull !== undefined);
  useTapsHeldFor(rows.primary ?? '');
  const run = useGitRun(thread.id, repo);
  // One table of actions for both the rows and the large key, so a step does the same wherever it
  // is pressed.
  const take = { commit: on.onCommit, push: run.push, pull: on.onPullRequest };

  // A step that cannot be taken keeps its row, faint and without onPress, so its label can say
  // why. With no changed files and two commits ahead, the commit row reads "Nothing to commit" and
  // the push row "Push 2 commits". Push gets no chevron because it runs in place, while the other
  // two lead on to something else. `running` replaces the label during a push.
  const stepRow = (step: GitStep, running?: string) => (
    <ListRow
      testID={`git-${step}`}
      icon={STEP_ICONS[step]}
      title={running ?? rows[step].label}
      subtitle={rows[step].sub}
      tone={rows[step].enabled ? 'text' : 'faint'}
      chevron={rows[step].enabled && step !== 'push'}
      onPress={rows[step].enabled ? take[step] : undefined}
    />
  );

  // An open pull for this branch takes the place of the row that would open one. Sync is offered
  // as a row and is never the primary step. The large key repeats rows.primary and is left out
  // when no step is enabled; it can be busy only for push, the one primary step that runs here.
  return (
    <>
      <RowCard>
        <BranchHead uncommitted={uncommitted} />
        {stepRow('commit')}
        {stepRow('push', run.pushing ? 'Pushing…' : undefined)}
        {rows.sync && (
          <ListRow
            testID="git-sync"
            icon="refresh"
            title={run.syncing ? 'Syncing…' : GIT_TEXT.sync}
            subtitle={GIT_TEXT.syncSub}
            onPress={run.sync}
          />
        )}
        {pull ? (
          <ListRow
            testID="git-pull-open"
            icon="pullRequest"
            title={`${pullRef(projectKey, pull.number)} · ${pull.title}`}
            subtitle={`Open in Orvane · ${pull.head} → ${pull.base}`}
            trailing={<Badge label="Open" tone="success" />}
            chevron
            onPress={() => go.pull(pull.id)}
          />
        ) : (
          stepRow('pull')
        )}
        <BranchChanges threadId={thread.id} repo={repo} base={uncommitted.remote.base} />
      </RowCard>
      <ErrorNotice error={asAdvice(run.error)} />
      {rows.primary && (
        <Key
          testID="git-primary"
          kind="primary"
          size="lg"
          wide
          icon={STEP_ICONS[rows.primary]}
          label={rows[rows.primary].label}
          busy={rows.primary === 'push' && run.pushing}
          onPress={take[rows.primary]}
        />
      )}
    </>
  );
}

/**
 * An empty branch name is drawn as an ellipsis. The "Not pushed" badge needs an origin without an
 * upstream; with no origin at all, the push row already says so.
 */
function BranchHead({ uncommitted }: { uncommitted: ThreadDiff }) {
  const { c } = useTheme();
  const { branch, remote } = uncommitted;
  return (
    <View style={styles.head}>
      <Icon name="branch" color={c['color-muted']} />
      <View style={styles.words}>
        <Txt variant="mono" selectable>
          {branch || '…'}
        </Txt>
        <View style={styles.state}>
          <Aside>{branchState(uncommitted)}</Aside>
          {remote.has_origin && !remote.upstream && <Badge label="Not pushed" tone="warning" />}
        </View>
      </View>
    </View>
  );
}

/**
 * Reduces the diff to its line totals and what it was compared with. It stands outside the
 * component so that its identity is stable: an inline `select` would run again on every render,
 * counting the whole diff each time.
 */
const countLines = ({ diff, against }: ThreadDiff) => ({ ...changeTotals(diff), against });

function BranchChanges({ threadId, repo, base }: { threadId: string; repo: string; base?: string }) {
  const subscribed = useFocused();
  const { data } = useQuery({ ...reviewDiffQuery(threadId, BRANCH, repo), select: countLines, subscribed });
  // The diff's own answer wins once loaded; until then, or when it is empty, the base known from
  // the uncommitted diff fills in, so "Against main" can show before the totals do.
  const against = data?.against || base;
  return (
    <ListRow
      testID="git-changes"
      icon="diff"
      title="Changes on this branch"
      subtitle={against && `Against ${against}`}
      trailing={data ? <DiffCounts added={data.added} removed={data.removed} /> : <Txt tone="faint">…</Txt>}
      chevron
      onPress={() => go.to(changesHref(threadId, BRANCH))}
    />
  );
}

const LoadingCard = () => (
  <Surface gap={SPACE.md}>
    <Skeleton width="55%" />
    <Skeleton width="80%" />
    <Skeleton width="40%" />
  </Surface>
);

/**
 * `words` takes the width left by the icon, and `state` wraps, so on a narrow screen the badge
 * moves below the branch state instead of squeezing it.
 */
const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: SPACE.md, padding: SPACE.lg },
  words: { flex: 1, gap: SPACE.xs },
  state: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: SPACE.sm, rowGap: SPACE.xs },
});
