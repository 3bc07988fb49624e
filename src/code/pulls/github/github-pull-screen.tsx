/*
 * Shows one pull request from four reads: its detail, the viewer's abilities, the actions recorded
 * in Orvane and the changed files. The detail and the abilities together give `can`, which decides
 * on the keys, the comment box and a sheet asked for from outside. Keys and menu act through
 * `act`, the two sheets send through `send`, and the comment box calls the mutation itself. Each
 * read can fail by itself without taking away what the others brought.
 */
import { useQuery } from '@tanstack/react-query';
import { useRef } from 'react';

import { CommentBox } from '@/common/comments/comment-box';
import { useShowPosted } from '@/common/comments/use-show-posted';
import { DRAFT_KEYS } from '@/common/drafts/drafts';
import { githubAbilities } from '@/data/pulls/github/abilities';
import { useActOnPull } from '@/data/pulls/github/changes';
import { pullAbilitiesQuery, pullActionsQuery, pullFilesQuery, pullQuery } from '@/data/pulls/github/queries';
import type { CompanyPull, GitHubPullFile, PullActionBody } from '@/data/pulls/github/records';
import { actionKey } from '@/data/pulls/github/timeline';
import { githubLook } from '@/data/pulls/looks';
import type { DiffPage } from '@/ui/code/diff-files';
import { DiffFiles } from '@/ui/code/diff-files';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { QueryState } from '@/ui/components/feedback/query-states';
import { Skeleton, SkeletonRows } from '@/ui/components/feedback/skeleton';
import { showToast } from '@/ui/components/feedback/toasts';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { KeyboardScreen } from '@/ui/components/pages/keyboard';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { useOnce } from '@/ui/hooks/use-once';
import { useSheets } from '@/ui/hooks/use-sheets';
import { SPACE } from '@/ui/theme/tokens';

import { asideRow, Description, MoreKey, PullHead, PullSkeleton } from '../pull-blocks';
import { patchFile } from '../pull-diffs';

import { MergeSheet } from './merge-sheet';
import { CheckRuns, PullFacts } from './pull-checks';
import { PullKeys } from './pull-keys';
import { PullMenu } from './pull-menu';
import { pullTimeline } from './pull-timeline';
import { ReviewSheet } from './review-sheet';

// Outside the screen, so that an answer is parsed once.
const diffOf = (files: GitHubPullFile[]) => files.map(patchFile);

const RECORD_NOTE = "Actions here go through Orvane's access on GitHub and are recorded in Orvane with who did them.";

/** A pull request on GitHub. The hub acts on it there, and records who asked. */
export function GitHubPullScreen({ id, openSheet }: { id: string; openSheet?: 'merge' | 'review' }) {
  const pull = useQuery(pullQuery(id));
  const abilities = useQuery(pullAbilitiesQuery(id));
  const actions = useQuery(pullActionsQuery(id));
  // Without retries a failure shows at once under the heading of the files, while the rest of the
  // page stays usable.
  const files = useQuery({ ...pullFilesQuery(id), retry: false, select: diffOf });
  const item = pull.data?.item;
  // Undefined until both reads have answered, so whatever hangs on it stays away rather than
  // offering something the viewer may not do.
  const can = item && abilities.data && githubAbilities(item, abilities.data);

  // A sheet asked for from outside is passed on only if the viewer may use it. While `can` is
  // still unknown, that is none.
  const [sheet, open] = useSheets<'merge' | 'review' | 'menu'>(
    openSheet && can?.[openSheet].may ? openSheet : undefined,
  );

  // The keys, the menu and the comment box share this mutation, so `failure` and `variables` tell
  // of the latest action from any of them. The merge sheet calls `useActOnPull` for itself, and
  // its failures do not appear here.
  const { mutateAsync, isPending: acting, error: failure, variables } = useActOnPull(id);
  // The toast comes only after success; a failure reaches the page through `failure`.
  const [act] = useOnce((body: PullActionBody, done: string) =>
    mutateAsync(body).then(() => showToast(done, 'success')),
  );

  // Held by the screen and not by a sheet, so `sending` outlives the closing of the sheet that
  // began it. Both sheets get the same flag: while a merge is on its way, the review sheet knows
  // of it too.
  const [send, sending] = useOnce((call: () => Promise<unknown>) => call());

  // A comment that failed is told at its box, which may be many screens away from the keys.
  const commentFailed = failure !== null && variables?.action === 'comment' && can?.comment.shown;

  // Either source may still be missing: without the pull request the list starts empty, and
  // `actions.data` goes in as undefined.
  const timeline = pullTimeline(pull.data?.timeline ?? [], actions.data);
  const page = useRef<DiffPage>(null);
  // After a comment is sent, this is called with the key that `actionKey` makes from the answer,
  // so that key must match the one its row has in the timeline.
  const showPosted = useShowPosted(page, timeline, true);

  // The three side reads start without being waited for. Only the read of the pull request is
  // returned, so a caller that awaits this waits for that one alone, and a slow read of the files
  // does not hold it up.
  function refresh() {
    for (const read of [abilities, actions, files]) void read.refetch();
    return pull.refetch();
  }

  // A failure is told in one place: at the comment box for a comment, otherwise under the keys,
  // and there no longer once the pull request is merged. The files wait for `item` even if they
  // answer first, so that no diff stands under a page still loading. The menu needs only `item`,
  // whereas the sheets need the abilities as well.
  return (
    <Screen>
      <ScreenHeader
        title={item ? `#${item.pull_request.number}` : 'Pull request'}
        subtitle={item?.full_name}
        actions={<MoreKey disabled={!item} onPress={() => open('menu')} />}
      />
      <KeyboardScreen>
        <DiffFiles
          ref={page}
          above={
            <QueryState query={pull} loading={<PullSkeleton />}>
              {(detail) => (
                <>
                  <PullHead {...headOf(detail.item)} />
                  <PullFacts item={detail.item} />
                  {abilities.isPending && <Skeleton width="60%" height={40} />}
                  {can && <PullKeys can={can} acting={acting} onAct={act} onOpen={open} />}
                  <ErrorNotice error={abilities.error} />
                  {!commentFailed && !detail.item.pull_request.merged && <ErrorNotice error={failure} />}
                  <Description body={detail.body} />
                  <CheckRuns runs={detail.check_runs} />
                  <SectionHeader label="Files" />
                  {files.isPending && <SkeletonRows rows={2} />}
                  <ErrorNotice error={files.error} />
                </>
              )}
            </QueryState>
          }
          files={item && files.data}
          below={pull.data && [...timeline, asideRow('record', RECORD_NOTE)]}
          bottom={can?.comment.shown ? SPACE.lg : undefined}
          onRefresh={refresh}
        />
        {can?.comment.shown && (
          <CommentBox
            draftKey={DRAFT_KEYS.pullComment(id)}
            placeholder="Comment on the pull request…"
            busy={acting}
            error={commentFailed ? failure : null}
            onSend={(body) => mutateAsync({ action: 'comment', body }).then((action) => showPosted(actionKey(action)))}
          />
        )}
      </KeyboardScreen>

      {item && <PullMenu {...sheet('menu')} item={item} can={can} onAct={act} />}
      {item && abilities.data && (
        <>
          {/* When the answer to a merge is lost, the pull request itself tells that it is done. */}
          <MergeSheet
            {...sheet('merge')}
            open={sheet('merge').open && !item.pull_request.merged}
            item={item}
            abilities={abilities.data}
            sending={sending}
            onSend={send}
          />
          <ReviewSheet {...sheet('review')} item={item} abilities={abilities.data} sending={sending} onSend={send} />
        </>
      )}
    </Screen>
  );
}

/**
 * Picks what `PullHead` shows. The branches read from source to target: a head `fix` and a base
 * `main` give `fix → main`.
 */
function headOf(item: CompanyPull) {
  const { title, author_login: author, updated_at: updatedAt, head_ref, base_ref } = item.pull_request;
  return { title, author, updatedAt, look: githubLook(item), branches: `${head_ref} → ${base_ref}` };
}
