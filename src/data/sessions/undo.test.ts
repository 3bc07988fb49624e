import { plainThread } from 'local-hub/sample/sessions';

import { undoOf } from './undo';

const now = new Date('2026-06-10T12:00:00Z');
const earlier = '2026-06-10T11:00:00.000Z';
const later = '2026-06-10T13:00:00.000Z';

const title = 'Tides';

test.each([
  [{ archived: true }, {}, 'Archived “Tides”', { archived: false }],
  [{ archived: true }, { title: '' }, 'Archived “”', { archived: false }],
  [{ settled: true }, {}, 'Settled “Tides”', { settled: false }],
  [{ snoozed_until: later }, {}, 'Snoozed “Tides”', { snoozed_until: now.toISOString() }],
  [{ snoozed_until: later }, { snoozed_until: earlier }, 'Snoozed “Tides”', { snoozed_until: earlier }],
])('%j of a session with %j: %s', (change, before, text, revert) =>
  expect(undoOf(change, plainThread('t', { title, ...before }), now)).toEqual({ text, revert }),
);

test.each([
  [{ archived: true }, { state: 'archived' as const }],
  [{ settled: true }, { settled_at: earlier }],
  [{ snoozed_until: now.toISOString() }, { snoozed_until: later }],
  [{ archived: false, settled: false, pinned: true, unread: true }, {}],
])('%j of a session with %j has no undo', (change, before) =>
  expect(undoOf(change, plainThread('t', before), now)).toBeUndefined(),
);
