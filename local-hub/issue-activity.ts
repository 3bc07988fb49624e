// The history of issues. Those of the sample data have one that fits what they are at the start.
import type { IssueActivityEntry, IssueRecord } from '@/data/issues/records';
import { PLATFORM } from '@/data/issues/records';

const FIELDS = [
  'title',
  'description',
  'state',
  'priority',
  'assignee_id',
  'milestone_id',
  'label_ids',
  'repository_ids',
] as const satisfies (keyof IssueRecord)[];

/**
 * Keyed by the record object itself, so a history lasts as long as that object, and a copy of the
 * record starts without one.
 */
const histories = new WeakMap<IssueRecord, IssueActivityEntry[]>();

/**
 * Until a change is noted, the history is worked out anew from the record on each call and is not
 * stored.
 */
export const activityOf = (issue: IssueRecord) => histories.get(issue) ?? firstHistory(issue);

function firstHistory(issue: IssueRecord): IssueActivityEntry[] {
  const { id, created_by = PLATFORM, created_at, updated_at, author_agent, on_behalf_of, assignee_id, state } = issue;
  const author = { actor_id: created_by, author_agent, on_behalf_of };
  const opened: IssueActivityEntry = { id: `${id}-opened`, kind: 'created', created_at, ...author, changes: [] };
  if (state === 'todo') return [opened];
  const changes = [{ field: 'state', old: 'todo', new: state }];
  const mover = assignee_id ? { actor_id: assignee_id } : author;
  return [opened, { id: `${id}-moved`, kind: 'updated', created_at: updated_at, ...mover, changes }];
}

/**
 * `before` must be a copy from ahead of the edit, and `issue` the edited record with its new
 * `updated_at`, which dates the entry. Values are compared as JSON, so the same labels in another
 * order count as a change.
 */
export function noteChange(before: IssueRecord, issue: IssueRecord, actor_id: string) {
  const changes = FIELDS.map((field) => ({ field, old: before[field] ?? null, new: issue[field] ?? null })).filter(
    ({ old, new: value }) => JSON.stringify(old) !== JSON.stringify(value),
  );
  if (changes.length === 0) return;
  const { updated_at: created_at } = issue;
  const history = histories.get(issue) ?? firstHistory(before);
  histories.set(issue, [...history, { id: crypto.randomUUID(), kind: 'updated', created_at, actor_id, changes }]);
}
