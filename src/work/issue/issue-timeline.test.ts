/*
 * Checks that `issueTimeline` puts comments and field changes in one order by instant, and leaves
 * out the opening entry and changes without fields.
 */
import type { IssueActivityEntry } from '@/data/issues/records';

import { issueTimeline } from './issue-timeline';

const comment = (id: string, created_at: string) => ({ id, created_at, body: '' });
const entry = (id: string, created_at: string, fields?: Partial<IssueActivityEntry>): IssueActivityEntry => ({
  id,
  created_at,
  kind: 'updated',
  actor_id: 'ann',
  changes: [{ field: 'state', old: 'todo', new: 'done' }],
  ...fields,
});

test('comments and changes stand by their instant, without the opening and what changed nothing', () => {
  // 12:00 at +02:00 is 10:00 UTC, the same instant as "with it". Sorting the raw strings would put
  // the comment last; as a tie it stands before the change.
  const timeline = issueTimeline(
    [comment('said', '2026-03-01T12:00:00+02:00')],
    [
      entry('opened', '2026-03-01T08:00:00Z', { kind: 'created' }),
      entry('before', '2026-03-01T09:00:00Z'),
      entry('with it', '2026-03-01T10:00:00Z'),
      entry('nothing', '2026-03-01T11:00:00Z', { changes: [] }),
    ],
  );
  expect(timeline.map(({ key }) => key)).toEqual(['before', 'said', 'with it']);
});
