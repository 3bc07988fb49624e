import type { Comment, IssueActivityEntry } from '@/data/issues/records';
import { inCard } from '@/ui/components/lists/card-cell';

export type TimelineEntry = { key: string; at: string } & (
  { kind: 'comment'; comment: Comment } | { kind: 'activity'; row: IssueActivityEntry }
);

/**
 * Comments and changes of fields in one card, the oldest first. If both have the same time, the comment comes first.
 */
export function issueTimeline(comments: Comment[] = [], activity: IssueActivityEntry[] = []) {
  const entries: TimelineEntry[] = [
    ...comments.map((comment) => ({ kind: 'comment' as const, key: comment.id, at: comment.created_at, comment })),
    ...activity
      .filter(({ kind, changes }) => kind === 'updated' && changes.length > 0)
      .map((row) => ({ kind: 'activity' as const, key: row.id, at: row.created_at, row })),
  ];
  return inCard(entries.sort((a, b) => Date.parse(a.at) - Date.parse(b.at)));
}
