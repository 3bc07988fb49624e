/*
 * Checks the list helpers on plain arrays, against a fixed `now` so that timestamps compare
 * exactly.
 */
import { plainThread } from 'local-hub/sample/sessions';

import { applyPatch, placeIn, putBack } from './list-changes';

const now = new Date('2026-05-04T12:00:00Z');
const [NOW, LATER] = [now.toISOString(), '2026-05-04T13:00:00.000Z'];
const a = plainThread('a', {});
/**
 * Already settled and snoozed, so that clearing shows. A `snoozed_until` equal to `now` is not
 * later than it and becomes undefined.
 */
const b = plainThread('b', { settled_at: NOW, snoozed_until: LATER });
const c = plainThread('c', {});

test.each([
  [{ pinned: true }, { pinned_at: NOW }],
  [{ settled: false }, { settled_at: undefined }],
  [{ snoozed_until: NOW }, { snoozed_until: undefined }],
  [{ archived: false }, {}],
])('%j shows at once, in that session alone', (change, fields) => {
  const [first, second] = applyPatch([a, b], 'b', change, now);
  expect(first).toBe(a);
  expect(second).toEqual({ ...b, ...fields });
});

test('a session is put back in its place without undoing what happened to the others meanwhile', () => {
  const place = placeIn([a, b, c], 'b')!;
  // Archiving takes `b` out, so `putBack` inserts it at index 1 again, while `c` keeps its new
  // `unread`.
  const meanwhile = applyPatch(applyPatch([a, b, c], 'b', { archived: true }, now), 'c', { unread: true }, now);
  expect(meanwhile).toHaveLength(2);
  expect(putBack(meanwhile, place)).toEqual([a, b, { ...c, unread: true }]);
});
