/*
 * Checks how a schedule and its next run are put into words. Most tests run on London time, and
 * the moments are chosen around the days on which clocks change. The last test loads the module
 * afresh for each time zone, because its formats are made when it is loaded.
 */
import { setTimeZone } from 'local-hub/testing/clock';

import type { Schedule } from './records';
import type * as ScheduleWords from './schedule-words';
import { nextInWords, whenInWords } from './schedule-words';

// Set before each test, since the last table switches to other zones.
beforeEach(() => setTimeZone('Europe/London'));

/**
 * A daily schedule at midnight on all seven days; each row overrides only what it is about.
 */
const schedule = (fields: Partial<Schedule>): Schedule => ({
  kind: 'daily',
  interval_minutes: 0,
  at_minute: 0,
  weekdays: 127,
  cron: '',
  ...fields,
});

// Minute 545 is 9 * 60 + 5, so 09:05. The days 62 are 2 + 4 + 8 + 16 + 32, Monday to Friday, while
// 11 is 1 + 2 + 8 and is listed from Monday on, with Sunday last. Paris is named because the phone
// is in London; London itself is left out.
test.each<[Partial<Schedule>, string]>([
  [{ kind: 'interval', interval_minutes: 1 }, 'Every minute'],
  [{ kind: 'interval', interval_minutes: 90 }, 'Every 90 minutes'],
  [{ kind: 'interval', interval_minutes: 60 }, 'Every hour'],
  [{ kind: 'interval', interval_minutes: 120 }, 'Every 2 hours'],
  [{ kind: 'interval', interval_minutes: 1440 }, 'Every day'],
  [{ kind: 'interval', interval_minutes: 2880 }, 'Every 2 days'],
  [{}, 'Daily at 00:00 every day'],
  [{ at_minute: 545, weekdays: 62 }, 'Daily at 09:05 on weekdays'],
  [{ weekdays: 65 }, 'Daily at 00:00 at weekends'],
  [{ weekdays: 66 }, 'Daily at 00:00 on Mon, Sat'],
  [{ weekdays: 1, time_zone: 'Europe/London' }, 'Daily at 00:00 on Sun'],
  [{ weekdays: 11, time_zone: 'Europe/Paris' }, 'Daily at 00:00 (Europe/Paris) on Mon, Wed, Sun'],
  [{ kind: 'once' }, 'Once'],
  // In summer London is an hour ahead of UTC.
  [{ kind: 'once', run_at: '2026-07-01T12:00:00Z' }, 'Once, 1 Jul 2026, 13:00'],
  [{ kind: 'cron', cron: '0 9 * * 1' }, 'Cron 0 9 * * 1'],
  [{ kind: 'label' }, 'When an issue gets its label'],
  [{ kind: 'assigned' }, 'When an issue is assigned to you'],
  [{ kind: 'mention', word: '@agent' }, 'When a message mentions @agent'],
  [{ kind: 'webhook' }, 'When its webhook is called'],
  [{ kind: 'checks' }, "When a pull request's checks fail"],
  [{ kind: 'moon', triggers: [{ kind: 'once' }] }, ''],
  [{ kind: 'none' }, 'Only when run by hand'],
  [{ kind: 'none', triggers: [{ kind: 'github', event: 'push' }] }, 'GitHub: someone pushes'],
  [{ kind: 'none', triggers: [{ kind: 'once' }, { kind: 'once' }] }, '2 triggers'],
  [{ kind: 'webhook', triggers: [{ kind: 'once' }] }, 'When its webhook is called + 1 more trigger'],
  [{ kind: 'webhook', triggers: [{ kind: 'once' }, { kind: 'once' }] }, 'When its webhook is called + 2 more triggers'],
])('%j: "%s"', (fields, words) => expect(whenInWords(schedule(fields))).toBe(words));

test('labels, people and channels are named when they are known', () => {
  const names = { label: 'bug', assignee: 'Ada', channel: 'general' };
  const words = ['label', 'assigned', 'mention'].map((kind) => whenInWords(schedule({ kind, word: 'help' }), names));
  expect(words).toEqual([
    'When an issue gets the label bug',
    'When an issue is assigned to Ada',
    'When a message in #general mentions help',
  ]);
});

const SECOND = 1000;
const HOUR = 3600 * SECOND;
const DAY = 24 * HOUR;

// The rows lie on both sides of each limit. 89 seconds round to 1 minute and 90 to 2, and a
// millisecond less than an hour still counts in minutes, hence 60. Twelve hours after 21:30 UTC it
// is 09:30 UTC, which London's summer time shows as 10:30.
test.each([
  [-DAY, 'in under a minute'],
  [59 * SECOND, 'in under a minute'],
  [89 * SECOND, 'in 1 minute'],
  [90 * SECOND, 'in 2 minutes'],
  [HOUR - 1, 'in 60 minutes'],
  [HOUR, 'in 1 hour'],
  [11.7 * HOUR, 'in 12 hours'],
  // The clocks go forward in between.
  [12 * HOUR, 'Sun 10:30'],
  [3 * DAY, 'Tue 22:30'],
  [8 * DAY, 'on 5 Apr 2026, 22:30'],
])('%d ms ahead: "%s"', (wait, words) => {
  // A fixed moment is passed as `now`, so the result does not depend on the day of the test.
  const now = Date.parse('2026-03-28T21:30:00Z');
  expect(nextInWords(new Date(now + wait).toISOString(), now)).toBe(words);
});

// The wait is exactly 24 hours. New York is five hours behind UTC by then, not four as on the day
// before, so 14:00 UTC is 09:00 there and not 10:00.
test.each([
  ['America/New_York', 'Sun 09:00'],
  ['UTC', 'Sun 14:00'],
])('the morning after the clocks went back, in %s', (zone, words) => {
  // Has to come before the module is loaded below, or its formats would keep the earlier zone.
  setTimeZone(zone);
  // Formats belong to the time zone in which they were first used.
  jest.isolateModules(() => {
    // A copy of its own for this row; the one imported above may already have formats for London.
    const fresh = jest.requireActual<typeof ScheduleWords>('./schedule-words');
    expect(fresh.nextInWords('2026-11-01T14:00:00Z', Date.parse('2026-10-31T14:00:00Z'))).toBe(words);
  });
});
