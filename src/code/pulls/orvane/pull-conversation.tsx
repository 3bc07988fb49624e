/*
 * Builds the rows of the conversation: a heading, then either a line that there are no comments or
 * one card row for each. The comments come from the caller, while the members and the woken agents
 * are read here. Both may arrive later than the comments, which are shown meanwhile without them.
 */
import { useQuery } from '@tanstack/react-query';

import { COMMENT_INSET, CommentItem } from '@/common/comments/comment-item';
import { agentByline } from '@/common/people/agent-byline';
import { WakeLines } from '@/common/people/wake-lines';
import { membersQuery } from '@/core/hub/people/queries';
import { pullWakesQuery } from '@/data/agent-wakes/queries';
import { latestWakes } from '@/data/agent-wakes/shown-wakes';
import { PULL_TEXT } from '@/data/ovgit/words';
import type { OrvanePullComment } from '@/data/pulls/orvane/records';
import type { PageRow } from '@/ui/code/diff-files';
import { InsetError } from '@/ui/components/feedback/errors';
import type { Read } from '@/ui/components/feedback/query-states';
import { SkeletonRows } from '@/ui/components/feedback/skeleton';
import { CardRow, inCard } from '@/ui/components/lists/card-cell';
import { ListHeading } from '@/ui/components/lists/list-heading';

import { asideRow } from '../pull-blocks';

/**
 * An empty name becomes 'Someone' before the import is worded, so an imported comment without a
 * name still has somebody in its byline.
 */
function authorOf({ author_name, imported }: OrvanePullComment): string {
  const name = author_name || 'Someone';
  return imported ? PULL_TEXT.importedBy(name) : name;
}

/** The comments on a pull request, each with the agents that it woke. */
export function usePullConversation(id: string, comments: Read<OrvanePullComment[]>): PageRow[] {
  const members = useQuery(membersQuery).data;
  // Agents are asked after just when some comment contains an '@'. This is a rough test: an email
  // address passes it too, and costs no more than one read.
  const mentions = comments.data?.some(({ body }) => body.includes('@')) ?? false;
  // An empty list stands in while the query is off, loading or failed, so the rows need no case of
  // their own for it.
  const wakes = useQuery({ ...pullWakesQuery(id), enabled: mentions }).data ?? [];
  // The heading carries the loading and error states as well, so they show even when there is no
  // comment row. The count is missing until the comments are there.
  const heading = (
    <>
      <ListHeading label={PULL_TEXT.comments} count={comments.data?.length} />
      <InsetError error={comments.error} />
      {!comments.data && !comments.error && <SkeletonRows rows={2} />}
    </>
  );
  // "No comments" needs an answer that is empty and no error beside it. After a failed refresh of
  // an empty list the error stands alone.
  return [
    { kind: 'heading', key: 'conversation', draw: () => heading },
    ...(comments.data?.length === 0 && !comments.error ? [asideRow('no-comments', PULL_TEXT.noComments)] : []),
    ...inCard(comments.data ?? []).map(({ first, last, ...comment }) => ({
      kind: 'comment',
      key: comment.id,
      // Each row picks from the shared list the wakes whose pull_comment_id is its own. The seed
      // is the author's id, or the name where the id is missing.
      draw: () => (
        <CardRow first={first} last={last} inset={COMMENT_INSET}>
          <CommentItem
            key={comment.id}
            testID={`comment-${comment.id}`}
            author={authorOf(comment)}
            seed={comment.author_id ?? comment.author_name}
            at={comment.created_at}
            outside
            body={comment.body}
            agent={agentByline(comment, members)}
          >
            <WakeLines wakes={latestWakes(wakes, (wake) => wake.pull_comment_id === comment.id)} />
          </CommentItem>
        </CardRow>
      ),
    })),
  ];
}
