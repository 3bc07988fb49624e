import { useQueries, useQuery } from '@tanstack/react-query';
import { useState } from 'react';

import type { ThreadDiff } from '@/core/hub/threads/records';
import type { Thread } from '@/core/session/thread';
import { pullRef } from '@/data/pulls/orvane/merge';
import { threadOrvanePullsQuery } from '@/data/pulls/orvane/queries';
import { BRANCH } from '@/data/sessions/diff-source';
import { reviewDiffQuery } from '@/data/sessions/working-copy';
import { go } from '@/shell/go';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { useKept } from '@/ui/hooks/use-kept';
import { useFocused } from '@/ui/hooks/use-on-screen';

import { asAdvice } from '../git/git-advice';
import { GIT_TEXT, gitRows, openPullOf } from '../git/git-rows';
import { PullRequestSheet } from '../git/pull-request-sheet';
import { useGitRun } from '../git/use-git-run';

import { BottomKey, RepoKey } from './commit-key';

interface PullKeyProps {
  thread: Thread;
  projectKey?: string;
  /** The working copies in which everything is committed. Without any there is no key. */
  copies: { repo: string; diff: ThreadDiff }[];
}

/**
 * The key for what follows the last commit. It opens the branch's pull request, brings it up to date, and then shows
 * it.
 */
export function PullKey({ thread, projectKey, copies }: PullKeyProps) {
  const subscribed = useFocused();
  const { data: pulls } = useQuery({ ...threadOrvanePullsQuery(thread.id), subscribed });
  const branches = useQueries({
    queries: copies.map(({ repo }) => reviewDiffQuery(thread.id, BRANCH, repo)),
    subscribed,
  });
  const [chosen, choose] = useState<string>();
  const writing = useKept(chosen);

  const steps = copies.map(({ repo, diff }, at) => {
    const pull = pulls && openPullOf(pulls, thread, repo, diff.branch);
    const rows = gitRows(diff, pull !== undefined);
    const changed = !!branches[at]?.data?.files.length;
    return { repo, pull, push: rows.push, toOpen: !!pulls && changed && rows.pull.enabled };
  });
  const toOpen = steps.flatMap((step) => (step.toOpen ? [step.repo] : []));
  const toPush = steps.find(({ pull, push }) => pull && push.enabled);
  const open = steps.find(({ pull }) => pull)?.pull;
  const run = useGitRun(thread.id, toPush?.repo ?? '');

  function afterOpening() {
    if (toPush) {
      return (
        <BottomKey testID="changes-push" icon="push" label={toPush.push.label} busy={run.pushing} onPress={run.push}>
          <ErrorNotice error={asAdvice(run.error)} />
        </BottomKey>
      );
    }
    if (!open) return null;
    const label = `${pullRef(projectKey, open.number)} · ${open.title}`;
    return <BottomKey testID="changes-pull-open" icon="pullRequest" label={label} onPress={() => go.pull(open.id)} />;
  }

  return (
    <>
      <RepoKey
        testID="changes-pull"
        icon="pullRequest"
        label={GIT_TEXT.openPull}
        repos={toOpen}
        question={GIT_TEXT.openPull}
        onPick={choose}
      />
      {toOpen.length === 0 && afterOpening()}
      <PullRequestSheet
        open={writing.open}
        onClose={() => choose(undefined)}
        thread={thread}
        repo={writing.value ?? ''}
        projectKey={projectKey}
      />
    </>
  );
}
