import type { Comment, IssueActivityEntry } from '@/data/issues/records';

export type TimelineEntry = { id: string; at: string } & (
  { kind: 'comment'; comment: Comment } | { kind: 'activity'; row: IssueActivityEntry }
);

/** Comments and changes of fields, the oldest first. Of the same instant the comment comes first. */
export function issueTimeline(comments: Comment[] = [], activity: IssueActivityEntry[] = []): TimelineEntry[] {
  const entries: TimelineEntry[] = [
    ...comments.map((comment) => ({ kind: 'comment' as const, id: comment.id, at: comment.created_at, comment })),
    ...activity
      .filter(({ kind, changes }) => kind === 'updated' && changes.length > 0)
      .map((row) => ({ kind: 'activity' as const, id: row.id, at: row.created_at, row })),
  ];
  return entries.sort((a, b) => Date.parse(a.at) - Date.parse(b.at));
}
