import { plainThread } from 'local-hub/sample/sessions';

import type { Thread } from '@/core/session/thread';

import type { SessionAction } from './session-actions';
import { rowActions, swipeActions } from './session-actions';
import { snoozeOptions } from './snooze-options';

const now = new Date('2026-05-04T12:00:00Z');
const [EARLIER, LATER] = ['2026-05-04T11:00:00Z', '2026-05-04T13:00:00Z'];
const ids = (actions: SessionAction[]) => actions.map(({ id }) => id).join(' ');

test.each<[Partial<Thread>, string, string, string]>([
  [{ state: 'idle', snoozed_until: EARLIER }, 'pin unread snooze settle archive', 'unread', 'pin settle'],
  [
    { state: 'failed', unread: true, pinned_at: EARLIER, settled_at: EARLIER },
    'unpin read snooze unsettle archive',
    'read',
    'unpin unsettle',
  ],
  [{ state: 'working' }, 'pin unread snooze', 'unread', 'pin snooze'],
  [{ state: 'starting', snoozed_until: LATER }, 'pin unread wake', 'unread', 'pin'],
  [{ state: 'offline', archived_at: EARLIER }, 'unarchive', 'unarchive', ''],
])('the menu and the swipe keys of %j', (fields, ...offered) => {
  const thread = plainThread('t', fields);
  const { left, right } = swipeActions(thread, now);
  expect([rowActions(thread, now), left, right].map(ids)).toEqual(offered);
});

test('a snooze offers the lengths that make sense once each, and then the moments', () => {
  const options = snoozeOptions([240, 60, 60, 0, -5, NaN, 1440], now);
  expect(options.map(({ label }) => label)).toEqual([
    '1 hour',
    '4 hours',
    '1 day',
    'This evening',
    'Tomorrow morning',
    'Next week',
  ]);
  expect(options[0]?.until).toEqual(new Date(LATER));
});
