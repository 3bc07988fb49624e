/*
 * Checks the wording and the day bounds as results of plain functions. The time zone is set before
 * any date is made, since `at` and the midnights of `homeDays` are in local time.
 */
import { setTimeZone } from 'local-hub/testing/clock';

import type { CalendarItem } from '@/data/calendar/items';

import { homeDays, todayGlance, waitingGlance } from './your-day';

setTimeZone('Europe/London');

/**
 * Months count from 0, so this is 4 May. Hours past 23 roll over: 24 is the next midnight and 33
 * is 09:00 on 5 May.
 */
const at = (hour: number) => new Date(2026, 4, 4, hour);
const timed = (title: string, hour: number) => ({ title, start: at(hour), end: at(hour + 1) }) as CalendarItem;
const allDay = (title: string) => ({ title, allDay: true, start: at(0), end: at(24) }) as CalendarItem;

// At noon a stand-up from 11 to 12 is already over, while a lunch from 12 to 13 is running.
test.each([
  [[], [], undefined],
  [[timed('Review', 15), timed('Lunch', 12)], [], { title: 'Now: Lunch', detail: 'Until 13:00' }],
  [
    [allDay('Fair'), timed('Review', 15), timed('Call', 14), timed('Stand-up', 11)],
    [allDay('Fair')],
    { title: '14:00 Call', detail: '1 more today · 1 tomorrow' },
  ],
  [[allDay('Fair'), allDay('Audit')], [], { title: 'All day: Fair', detail: '1 more today' }],
  [[timed('Stand-up', 9)], [], { title: 'Nothing more today' }],
  [[], [allDay('Fair'), timed('Call', 33)], { title: 'Nothing more today', detail: 'Tomorrow 09:00 Call' }],
])('the day at noon %#', (today, tomorrow, glance) => {
  expect(todayGlance(today, tomorrow, at(12).getTime())).toEqual(glance);
});

test('today and tomorrow run from midnight to midnight, also when the clocks change', () => {
  // British clocks go forward on 29 March, so that day has 23 hours and ends at 23:00 UTC.
  expect(homeDays(new Date('2026-03-28T23:30:00Z'))).toEqual({
    today: '2026-03-28',
    tomorrow: '2026-03-29',
    from: new Date('2026-03-28T00:00:00Z'),
    to: new Date('2026-03-29T23:00:00Z'),
  });
});

test.each([
  [1, 2, '1 issue assigned · 2 reviews'],
  [0, 1, '1 review'],
  [0, 0, undefined],
])('%i issues and %i reviews wait', (issues, reviews, words) => expect(waitingGlance(issues, reviews)).toBe(words));
