/*
 * Draws an issue as one long list: the details, files and sessions form its header, the comments
 * and changes are its rows, and the comment box stands below it. The queries behind the files and
 * sessions are also watched here, so that the page knows when they have answered and can show the
 * late parts together. The id of a posted comment goes from the box to `showPosted`, which was
 * given the list and the timeline.
 */
import type { FlashListRef } from '@shopify/flash-list';
import { useQuery } from '@tanstack/react-query';
import { useRef } from 'react';

import { ActivityRow } from '@/common/comments/activity-row';
import { CommentBox } from '@/common/comments/comment-box';
import { COMMENT_INSET, CommentItem } from '@/common/comments/comment-item';
import { useShowPosted } from '@/common/comments/use-show-posted';
import { DRAFT_KEYS } from '@/common/drafts/drafts';
import { agentByline } from '@/common/people/agent-byline';
import { WakeLines } from '@/common/people/wake-lines';
import { membersQuery } from '@/core/hub/people/queries';
import type { Member } from '@/core/hub/people/records';
import { issueWakesQuery } from '@/data/agent-wakes/queries';
import type { AgentWake } from '@/data/agent-wakes/records';
import { issueAsksAgent, latestWakes } from '@/data/agent-wakes/shown-wakes';
import { useCreateComment } from '@/data/issues/changes';
import { commentsQuery, issueActivityQuery, issueFilesQuery, issueThreadsQuery } from '@/data/issues/queries';
import type { Comment, IssueRecord } from '@/data/issues/records';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import type { StateItem } from '@/ui/components/feedback/query-states';
import { withStates } from '@/ui/components/feedback/query-states';
import type { CardPlace } from '@/ui/components/lists/card-cell';
import { CardRow } from '@/ui/components/lists/card-cell';
import { ListHeading } from '@/ui/components/lists/list-heading';
import { RowList } from '@/ui/components/lists/row-list';
import { KeyboardScreen } from '@/ui/components/pages/keyboard';
import { PageBlocks } from '@/ui/components/pages/page-blocks';
import { Aside } from '@/ui/components/text/txt';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { useSettled } from '@/ui/hooks/use-settled';
import { SPACE } from '@/ui/theme/tokens';
import { peopleText } from '@/work/issues/field-words';

import { IssueDetails } from './issue-details';
import { IssueFiles } from './issue-files';
import { IssueSessions } from './issue-sessions';
import type { TimelineEntry } from './issue-timeline';
import { issueTimeline } from './issue-timeline';

/**
 * Kept outside the component so that the rows get the same array on every render while there are
 * no wakes.
 */
const NO_WAKES: AgentWake[] = [];
/**
 * Takes the place of the comments query until the page has settled. With neither data nor error it
 * reads as unanswered, even if the comments are already cached.
 */
const WAITING = { data: undefined, error: null };

interface IssuePageProps {
  projectId: string;
  issue: IssueRecord;
  /** Why the issue could not be read again. */
  error: Error | null;
  onRefresh: () => unknown;
}

/** What the issue is and who works on it, above what was said about it and what was changed. */
export function IssuePage({ projectId, issue, error, onRefresh }: IssuePageProps) {
  // While the screen is out of focus, the queries given this do not redraw it when their data
  // changes.
  const subscribed = useFocused();
  const comments = useQuery({ ...commentsQuery(issue.id), subscribed });
  const activity = useQuery({ ...issueActivityQuery(issue.id), subscribed });
  const { data: members } = useQuery(membersQuery);
  // Only the pending state is used here. `IssueFiles` makes the same query for the data, and both
  // share one cache entry; the sessions below work likewise.
  const files = useQuery({ ...issueFilesQuery(issue.id), subscribed });
  const sessions = useQuery({ ...issueThreadsQuery(issue.id), subscribed });

  const { assignee_id: assigneeId, description } = issue;
  const asked = issueAsksAgent({ assigneeId, description }, comments.data, members);
  // `isLoading` and not `isPending`: a disabled query without data stays pending, so an issue that
  // asks no agent would never settle.
  const { data: known, isLoading: wakesLoad } = useQuery({ ...issueWakesQuery(issue.id), enabled: asked, subscribed });
  // `known` may hold cached wakes even while the query is disabled, hence the test of `asked`.
  const wakes = (asked && known) || NO_WAKES;
  // These were set off by the issue itself and go in the header. The full list is still passed to
  // the rows, where each comment picks out its own.
  const ownWakes = latestWakes(wakes, (wake) => !wake.comment_id);

  // Each of them would push down what stands under it.
  const settled = useSettled(
    ![files, sessions, comments, activity].some(({ isPending }) => isPending) && !wakesLoad,
    true,
  );

  const page = useRef<FlashListRef<(TimelineEntry & CardPlace) | StateItem>>(null);
  const timeline = issueTimeline(comments.data, activity.data);
  const showPosted = useShowPosted(page, timeline);

  // `first` and `last` are split off for the card's edges. The key on the comment matters because
  // FlashList reuses its cells: when a cell gets another comment, the key makes React mount it
  // afresh instead of carrying over its state.
  const draw = ({ first, last, ...entry }: TimelineEntry & CardPlace) => (
    <CardRow first={first} last={last} inset={COMMENT_INSET}>
      {entry.kind === 'comment' ? (
        <IssueComment key={entry.key} comment={entry.comment} members={members} wakes={wakes} />
      ) : (
        <ActivityRow row={entry.row} members={members} />
      )}
    </CardRow>
  );

  // The details are drawn at once from `issue`, while the files, sessions and comments heading
  // wait for `settled`. A read-only issue has no comment box.
  return (
    <KeyboardScreen>
      <RowList
        ref={page}
        testID="issue-page"
        header={
          <>
            <PageBlocks>
              <ErrorNotice error={error} />
              <IssueDetails projectId={projectId} issue={issue} />
              {settled && <IssueFiles issueId={issue.id} />}
              {settled && <IssueSessions issue={issue} canStart />}
            </PageBlocks>
            {settled && <ListHeading label="Comments" count={comments.data?.length} />}
            {ownWakes.length > 0 && (
              <PageBlocks>
                <WakeLines wakes={ownWakes} />
              </PageBlocks>
            )}
          </>
        }
        items={withStates(settled ? comments : WAITING, () => timeline)}
        draw={draw}
        empty={
          <PageBlocks>
            <Aside>{issue.read_only ? 'No comments.' : 'No comments yet.'}</Aside>
          </PageBlocks>
        }
        bottom={issue.read_only ? undefined : SPACE.xl}
        onRefresh={onRefresh}
      />
      {!issue.read_only && <NewComment issueId={issue.id} onPosted={showPosted} />}
    </KeyboardScreen>
  );
}

/**
 * `author_id` decides where the comment comes from. If it is set, the name is looked up among the
 * members; if not, the login is used, or "GitHub" when that is empty, and the body is marked as
 * outside text.
 */
function IssueComment({ comment, members, wakes }: { comment: Comment; members?: Member[]; wakes: AgentWake[] }) {
  const { id, author_id, author_login, created_at, body } = comment;
  return (
    <CommentItem
      testID={`comment-${id}`}
      author={author_id ? peopleText(members, author_id) : author_login || 'GitHub'}
      seed={author_id ?? author_login}
      note={author_id ? undefined : 'GitHub'}
      agent={agentByline(comment, members)}
      at={created_at}
      outside={!author_id}
      body={body}
    >
      <WakeLines wakes={latestWakes(wakes, (wake) => wake.comment_id === id)} />
    </CommentItem>
  );
}

/**
 * `onPosted` runs only after the comment was created, as it needs the new id. On failure it is
 * skipped, and the rejection goes on to the box.
 */
function NewComment({ issueId, onPosted }: { issueId: string; onPosted: (commentId: string) => void }) {
  const { mutateAsync, error } = useCreateComment(issueId);
  return (
    <CommentBox
      draftKey={DRAFT_KEYS.issueComment(issueId)}
      placeholder="Add a comment…"
      error={error}
      onSend={(text) => mutateAsync(text).then(({ id }) => onPosted(id))}
    />
  );
}
