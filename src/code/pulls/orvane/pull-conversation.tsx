import { useQuery } from '@tanstack/react-query';

import { COMMENT_INSET, CommentItem } from '@/common/comments/comment-item';
import { agentByline } from '@/common/people/agent-byline';
import { WakeLines } from '@/common/people/wake-lines';
import { membersQuery } from '@/core/hub/people/queries';
import { pullWakesQuery } from '@/data/agent-wakes/queries';
import { latestWakes } from '@/data/agent-wakes/shown-wakes';
import { PULL_TEXT } from '@/data/ovgit/words';
import type { OrvanePullComment } from '@/data/pulls/orvane/records';
import type { Read } from '@/ui/components/query-states';
import { QueryState } from '@/ui/components/query-states';
import { RowCard } from '@/ui/components/row-card';
import { SectionHeader } from '@/ui/components/section-header';
import { SkeletonRows } from '@/ui/components/skeleton';

import { Aside } from '../pull-blocks';

function authorOf({ author_name, imported }: OrvanePullComment): string {
  const name = author_name || 'Someone';
  return imported ? PULL_TEXT.importedBy(name) : name;
}

/** The comments on a pull request, each with the agents that it woke. */
export function PullConversation({ id, comments }: { id: string; comments: Read<OrvanePullComment[]> }) {
  const members = useQuery(membersQuery).data;
  const mentions = comments.data?.some(({ body }) => body.includes('@')) ?? false;
  const wakes = useQuery({ ...pullWakesQuery(id), enabled: mentions }).data ?? [];
  return (
    <>
      <SectionHeader label={PULL_TEXT.comments} count={comments.data?.length ?? 0} />
      <QueryState query={comments} loading={<SkeletonRows rows={2} />} empty={<Aside>{PULL_TEXT.noComments}</Aside>}>
        {(all) => (
          <RowCard testID="pull-conversation" inset={COMMENT_INSET}>
            {all.map((comment) => (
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
            ))}
          </RowCard>
        )}
      </QueryState>
    </>
  );
}
