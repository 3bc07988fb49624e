/*
 * Shows a pull request that the hub keeps: its head, the state of its merge, its description,
 * changed files and comments. The pull request is read first, and the changes wait for it, since a
 * merged one has none to show. The merge sheet, the careful merge and the key that opens the
 * question share one sheet state. Closing and reopening go from the menu to useUpdateOrvanePull,
 * whose error comes back above the description.
 */
import { useQuery } from '@tanstack/react-query';

import { hasStatus } from '@/core/hub/client/api-error';
import { personName } from '@/core/hub/people/names';
import { membersQuery } from '@/core/hub/people/queries';
import { projectsQuery } from '@/core/hub/projects/queries';
import { orvaneLook } from '@/data/pulls/looks';
import { useUpdateOrvanePull } from '@/data/pulls/orvane/changes';
import { orvaneMerge, pullRef } from '@/data/pulls/orvane/merge';
import { orvanePullChangesQuery, orvanePullQuery, pullCommentsQuery } from '@/data/pulls/orvane/queries';
import type { OrvanePull, OrvanePullChanges } from '@/data/pulls/orvane/records';
import { shortSha } from '@/data/repositories/words';
import { DiffFiles } from '@/ui/code/diff-files';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { Notice } from '@/ui/components/feedback/notice';
import type { Read } from '@/ui/components/feedback/query-states';
import { QueryState } from '@/ui/components/feedback/query-states';
import { SkeletonRows } from '@/ui/components/feedback/skeleton';
import { Key } from '@/ui/components/keys/key';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { Aside } from '@/ui/components/text/txt';
import { useOnce } from '@/ui/hooks/use-once';
import { useSheets } from '@/ui/hooks/use-sheets';

import { asideRow, blockRow, Description, MoreKey, PullHead, PullSkeleton } from '../pull-blocks';
import { orvaneDiffFiles } from '../pull-diffs';

import { usePullConversation } from './pull-conversation';
import { MergeQuestion, OrvanePullMenu } from './pull-sheets';
import { useCarefulMerge } from './use-careful-merge';

// Outside the screen, so that an answer is parsed once.
const parsed = ({ diff, truncated }: OrvanePullChanges) => ({
  diff,
  files: diff.trim() === '' ? undefined : orvaneDiffFiles(diff),
  truncated,
});

/**
 * Made once, as nothing in it depends on the pull request.
 */
const CUT_ROW = blockRow('cut', <Notice tone="warning" message="The diff was too long and was cut." />);

/** A pull request that the hub keeps itself. */
export function OrvanePullScreen({ id, openMerge }: { id: string; openMerge: boolean }) {
  const read = useQuery(orvanePullQuery(id));
  const pull = read.data;
  // Finds nothing until the pull request has been read; the title and subtitle then do without the
  // project.
  const project = useQuery(projectsQuery).data?.find((one) => one.id === pull?.project_id);
  // False while the pull request is still loading, so the changes are not asked for before its
  // state is known. A closed one counts as unmerged and keeps its changes on show.
  const unmerged = pull !== undefined && pull.state !== 'merged';
  // Switching the query off does not empty its cache. That is why the files and the row about the
  // cut ask for `unmerged` again below: after a merge the old diff may still be here.
  const changes = useQuery({ ...orvanePullChangesQuery(id), enabled: unmerged, select: parsed });
  const comments = useQuery(pullCommentsQuery(id));
  const conversation = usePullConversation(id, comments);

  // Asks for the merge sheet when the caller wants it, the pull request is at hand and it may be
  // merged. While the pull request is loading this is undefined.
  const [sheet, open] = useSheets<'merge' | 'menu'>(openMerge && pull && orvaneMerge(pull).may ? 'merge' : undefined);
  const question = sheet('merge');
  // Gets the same sheet state that MergeQuestion is drawn with, so that it knows when the question
  // opens and can close it. The diff is undefined until the changes have arrived, which is not the
  // same as an empty diff.
  const { merge, merging, ...attempt } = useCarefulMerge(id, { pull, diff: changes.data?.diff }, question);
  // Its error shows as long as the pull request is not in the state that was asked for. A close
  // that failed stays on show while the state is 'open', and goes once a read brings 'closed'.
  const updating = useUpdateOrvanePull(id);
  const [setState] = useOnce((state: 'open' | 'closed') => updating.mutateAsync({ state }));

  function refresh() {
    // A refetch runs even when the query is disabled, so a merged pull request has to be kept out
    // here as well.
    if (unmerged) void changes.refetch();
    void comments.refetch();
    // A caller that waits for the refresh waits for the pull request alone; the changes and the
    // comments arrive on their own.
    return read.refetch();
  }

  return (
    <Screen>
      <ScreenHeader
        title={pull ? pullRef(project?.key, pull.number) : 'Pull request'}
        subtitle={project?.name}
        actions={<MoreKey disabled={!pull} onPress={() => open('menu')} />}
      />
      <DiffFiles
        above={
          <QueryState query={read} loading={<PullSkeleton />}>
            {(shown) => (
              <>
                <Head pull={shown} />
                <MergeState pull={shown} merging={merging} onMerge={() => open('merge')} />
                {unmerged && <ErrorNotice error={attempt.error} />}
                {unmerged && attempt.changed && (
                  <Notice
                    tone="warning"
                    message="Not merged: it has changed since you read it. Look at it again first."
                  />
                )}
                {updating.variables?.state !== shown.state && <ErrorNotice error={updating.error} />}
                <Description body={shown.body} />
                {unmerged && <ChangesState changes={changes} base={shown.base} />}
              </>
            )}
          </QueryState>
        }
        files={unmerged ? changes.data?.files : undefined}
        below={
          pull && [
            ...(unmerged && changes.data?.truncated ? [CUT_ROW] : []),
            ...conversation,
            asideRow('kept', 'Kept in Orvane. Its author merges it from their session.'),
          ]
        }
        onRefresh={refresh}
      />
      {pull && (
        <>
          <MergeQuestion {...question} pull={pull} merging={merging} onMerge={merge} />
          <OrvanePullMenu {...sheet('menu')} pull={pull} onSetState={setState} />
        </>
      )}
    </Screen>
  );
}

function Head({ pull }: { pull: OrvanePull }) {
  const { title, author_id, updated_at, repo, head, base } = pull;
  // Until the members are read, or when the author is not among them, the name is '…'. Without an
  // author_id it reads 'Someone who left'. The repository leads the branches if there is one:
  // 'app', 'fix' and 'main' give "app: fix → main", and an empty repo gives "fix → main".
  const members = useQuery(membersQuery).data;
  return (
    <PullHead
      title={title}
      look={orvaneLook(pull)}
      author={author_id ? (personName(members, author_id) ?? '…') : 'Someone who left'}
      updatedAt={updated_at}
      branches={`${repo && `${repo}: `}${head} → ${base}`}
    />
  );
}

/** The key that merges, why there is none, or what the merge has done. */
function MergeState({ pull, merging, onMerge }: { pull: OrvanePull; merging: boolean; onMerge: () => void }) {
  const { state, base, merged_sha } = pull;
  // A merged pull request without a commit falls through to the next check and shows nothing,
  // rather than a sentence with a gap in it.
  if (state === 'merged' && merged_sha !== '') {
    return <Notice tone="success" message={`Merged. ${base} on origin is on ${shortSha(merged_sha)}.`} />;
  }
  if (state !== 'open') return null;
  const { why } = orvaneMerge(pull);
  // A reason takes the place of the key, so the key is there just when orvaneMerge names no
  // obstacle.
  if (why) return <Notice tone="info" message={why} />;
  return <Key testID="pull-merge" label="Merge" kind="primary" icon="check" wide busy={merging} onPress={onMerge} />;
}

/** What stands above the changed files, or in their place. */
function ChangesState({ changes: { data, error }, base }: { changes: Read<ReturnType<typeof parsed>>; base: string }) {
  // A 503 is told as an offline device, any other error as itself. The skeleton needs both data
  // and error to be missing, so a failed read does not seem to load forever. A blank diff was
  // parsed to no files, which is how "No changes" is told from changes that have not arrived.
  return (
    <>
      <SectionHeader label="Changes" />
      {hasStatus(error, 503) ? (
        <Notice
          tone="info"
          title="Its author's device is offline"
          message="Its changes are read from that device. They show once it is back."
        />
      ) : (
        <ErrorNotice error={error} />
      )}
      {!data && !error && <SkeletonRows rows={3} />}
      {data && !data.files && <Aside>{`No changes against ${base}.`}</Aside>}
    </>
  );
}
