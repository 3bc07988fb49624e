/*
 * Draws an issue's comments and changes as one timeline in a card, and has a separate box for
 * writing a comment. The comments and members decide whether an agent was asked, and only then are
 * the wakes read. Wakes without a comment id stand above the card, and the others under the
 * comment whose id they carry.
 */
import { useQuery } from '@tanstack/react-query';

import { ActivityRow } from '@/common/comments/activity-row';
import { CommentBox } from '@/common/comments/comment-box';
import { COMMENT_INSET, CommentItem } from '@/common/comments/comment-item';
import { DRAFT_KEYS } from '@/common/drafts/drafts';
import { agentByline } from '@/common/people/agent-byline';
import { WakeLines } from '@/common/people/wake-lines';
import { membersQuery } from '@/core/hub/people/queries';
import type { Member } from '@/core/hub/people/records';
import { issueWakesQuery } from '@/data/agent-wakes/queries';
import type { AgentWake } from '@/data/agent-wakes/records';
import { issueAsksAgent, latestWakes } from '@/data/agent-wakes/shown-wakes';
import { useCreateComment } from '@/data/issues/changes';
import { commentsQuery, issueActivityQuery } from '@/data/issues/queries';
import type { Comment, IssueRecord } from '@/data/issues/records';
import { QueryState } from '@/ui/components/query-states';
import { RowCard } from '@/ui/components/row-card';
import { Txt } from '@/ui/components/txt';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { peopleText } from '@/work/issues/field-words';
import { PageSection } from '@/work/page-section';

import { issueTimeline } from './issue-timeline';

/**
 * One shared array, so `wakes` keeps the same reference from render to render while there are
 * none.
 */
const NO_WAKES: AgentWake[] = [];

/** What was said about the issue and what was changed, in one card. */
export function IssueComments({ issue }: { issue: IssueRecord }) {
  const subscribed = useFocused();
  const comments = useQuery({ ...commentsQuery(issue.id), subscribed });
  const { data: activity } = useQuery({ ...issueActivityQuery(issue.id), subscribed });
  const { data: members } = useQuery(membersQuery);

  // This also runs before the comments or members have arrived, so it can turn true on a later
  // render, which then enables the wakes query.
  const asked = issueAsksAgent(
    { assigneeId: issue.assignee_id, description: issue.description },
    comments.data,
    members,
  );
  const { data: known } = useQuery({ ...issueWakesQuery(issue.id), enabled: asked, subscribed });
  // A disabled query can still return cached data, so `asked` is tested here again and old wakes
  // are not shown.
  const wakes = (asked && known) || NO_WAKES;

  // Emptiness is judged by this merged list and not by the comments alone: with no comments and
  // two changes, the heading counts 0 but the card is still drawn.
  const timeline = issueTimeline(comments.data, activity);
  return (
    <PageSection label="Comments" count={comments.data?.length ?? 0}>
      <WakeLines wakes={latestWakes(wakes, (wake) => !wake.comment_id)} />
      <QueryState
        query={comments}
        loading={false}
        isEmpty={() => timeline.length === 0}
        empty={
          <Txt variant="small" tone="faint">
            {issue.read_only ? 'No comments.' : 'No comments yet.'}
          </Txt>
        }
      >
        {() => (
          <RowCard testID="issue-timeline" inset={COMMENT_INSET}>
            {timeline.map((entry) =>
              entry.kind === 'comment' ? (
                <IssueComment key={entry.id} comment={entry.comment} members={members} wakes={wakes} />
              ) : (
                <ActivityRow key={entry.id} row={entry.row} members={members} />
              ),
            )}
          </RowCard>
        )}
      </QueryState>
    </PageSection>
  );
}

/**
 * Without an `author_id` the comment counts as written outside: a login of "octo" gives the author
 * "octo" with the note "GitHub", and an empty login gives "GitHub" for both.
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
 * The draft is keyed by the issue, so each issue has its own. `mutateAsync` hands the box the
 * promise of the send, and a failure also arrives as `error`.
 */
export function NewComment({ issueId }: { issueId: string }) {
  const { mutateAsync, error } = useCreateComment(issueId);
  return (
    <CommentBox
      draftKey={DRAFT_KEYS.issueComment(issueId)}
      placeholder="Add a comment…"
      error={error?.message}
      onSend={mutateAsync}
    />
  );
}
