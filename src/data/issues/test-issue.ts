import type { IssueRecord } from './records';

/** An issue with nothing special about it, for tests. */
export const testIssue = (id: string, fields: Partial<IssueRecord> = {}): IssueRecord => ({
  id,
  ref: `PAY-${id}`,
  project_id: 'pay',
  title: 'Refunds',
  description: '',
  state: 'todo',
  priority: 'none',
  label_ids: [],
  repository_ids: [],
  rank: 0,
  read_only: false,
  created_at: '2026-03-01T09:00:00Z',
  updated_at: '2026-03-01T09:00:00Z',
  ...fields,
});
