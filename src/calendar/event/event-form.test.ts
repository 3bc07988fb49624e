import { setTimeZone } from 'local-hub/testing/clock';

import type { CalendarEvent } from '@/data/calendar/records';

import { createBody, updateBody } from './event-bodies';
import type { EventForm } from './event-form';
import { firstStart, formFromEvent, newEventForm, timesOf, withKind, withStart } from './event-form';

const form = (fields: Partial<EventForm> = {}): EventForm => ({
  ...newEventForm({ kind: 'event', day: '2026-05-15', time: '10:00', calendarId: 'own', zone: 'UTC' }),
  ...fields,
});

const series = (start: string, fields: Partial<CalendarEvent> = {}) =>
  ({
    ...createBody(form({ title: 'Stand-up', rule: 'FREQ=DAILY' })),
    attendees: [{ user_id: 'ann' }, { user_id: 'bo' }],
    start,
    end: new Date(Date.parse(start) + 3_600_000).toISOString(),
    ...fields,
  }) as CalendarEvent;

const span = ({ startDay, startTime, endDay, endTime }: EventForm) => `${startDay} ${startTime} ${endDay} ${endTime}`;

test.each([
  ['event', undefined, undefined, '2026-05-16', '00:00'],
  ['event', '2026-05-15', undefined, '2026-05-16', '00:00'],
  ['event', '2026-05-20', undefined, '2026-05-20', '00:00'],
  ['event', '2026-05-15', '14:30', '2026-05-15', '14:30'],
  ['deadline', '2026-05-15', undefined, '2026-05-15', '00:00'],
  ['event', 'soon', '25:61', '2026-05-16', '00:00'],
] as const)('at 23:20 on 15 May a new %s for %s at %s starts on %s at %s', (kind, day, time, ...start) => {
  expect(Object.values(firstStart({ kind, day, time }, new Date(2026, 4, 15, 23, 20)))).toEqual(start);
});

// 15 May is a Friday.
test.each<[Partial<EventForm>, { day?: string; time?: string }, string, rule?: string]>([
  [{}, { time: '14:00' }, '2026-05-15 14:00 2026-05-15 15:00'],
  [{}, { time: '08:30' }, '2026-05-15 08:30 2026-05-15 09:30'],
  [{}, { time: '23:30' }, '2026-05-15 23:30 2026-05-16 00:30'],
  [
    { startTime: '23:00', endDay: '2026-05-16', endTime: '00:00' },
    { time: '15:30' },
    '2026-05-15 15:30 2026-05-15 16:30',
  ],
  [{}, { day: '2026-05-01' }, '2026-05-01 10:00 2026-05-01 11:00'],
  [{ allDay: true, endDay: '2026-05-17' }, { day: '2026-05-13' }, '2026-05-13 10:00 2026-05-15 11:00'],
  [{ kind: 'deadline', endTime: '10:00' }, { day: '2026-05-01' }, '2026-05-01 10:00 2026-05-01 10:00'],
  // An end that was set first waits for its start.
  [{ endTime: '09:30' }, { time: '08:00' }, '2026-05-15 08:00 2026-05-15 09:30'],

  [
    { rule: 'FREQ=WEEKLY;BYDAY=FR' },
    { day: '2026-05-19' },
    '2026-05-19 10:00 2026-05-19 11:00',
    'FREQ=WEEKLY;BYDAY=TU',
  ],
  [
    { rule: 'FREQ=WEEKLY;INTERVAL=2;BYDAY=FR' },
    { day: '2026-05-17' },
    '2026-05-17 10:00 2026-05-17 11:00',
    'FREQ=WEEKLY;INTERVAL=2;BYDAY=SU',
  ],
  [{ rule: 'FREQ=MONTHLY' }, { day: '2026-05-16' }, '2026-05-16 10:00 2026-05-16 11:00', 'FREQ=MONTHLY'],
  [
    { rule: 'FREQ=WEEKLY;BYDAY=MO,FR' },
    { day: '2026-05-19' },
    '2026-05-19 10:00 2026-05-19 11:00',
    'FREQ=WEEKLY;BYDAY=MO,FR',
  ],
  [
    { rule: 'FREQ=WEEKLY;BYDAY=FR;UNTIL=20260901T000000Z' },
    { day: '2026-05-14' },
    '2026-05-14 10:00 2026-05-14 11:00',
    'FREQ=WEEKLY;BYDAY=TH;UNTIL=20260831T000000Z',
  ],
  [
    { rule: 'FREQ=MONTHLY;BYMONTHDAY=15;COUNT=6' },
    { day: '2026-05-16' },
    '2026-05-16 10:00 2026-05-16 11:00',
    'FREQ=MONTHLY;BYMONTHDAY=16;COUNT=6',
  ],
  [
    { rule: 'FREQ=YEARLY;BYMONTHDAY=15;BYMONTH=5' },
    { day: '2026-11-16' },
    '2026-11-16 10:00 2026-11-16 11:00',
    'FREQ=YEARLY;BYMONTHDAY=16;BYMONTH=11',
  ],
])('%j, moved to %j, takes place %s and repeats %s', (fields, start, expected, rule = '') => {
  const moved = withStart(form(fields), start);
  expect([span(moved), moved.rule]).toEqual([expected, rule]);
});

test.each<[string, Partial<EventForm>, Parameters<typeof withKind>[1][], string, number[]]>([
  [
    'a deadline and an event again',
    {},
    [{ kind: 'deadline' }, { kind: 'event' }],
    '2026-05-15 10:00 2026-05-15 11:00',
    [10],
  ],
  ['a deadline', { reminders: [5] }, [{ kind: 'deadline' }], '2026-05-15 10:00 2026-05-15 10:00', [5]],
  ['a whole day', {}, [{ allDay: true }], '2026-05-15 10:00 2026-05-15 11:00', [1440]],
  [
    'a whole day, up to midnight',
    { startTime: '21:00', endDay: '2026-05-16', endTime: '00:00' },
    [{ allDay: true }],
    '2026-05-15 21:00 2026-05-16 00:00',
    [1440],
  ],
  [
    'a whole day and an evening again',
    { startTime: '21:00', endDay: '2026-05-16', endTime: '00:00' },
    [{ allDay: true }, { allDay: false }],
    '2026-05-15 21:00 2026-05-16 00:00',
    [10],
  ],
  [
    'an event with times',
    { allDay: true, startTime: '00:00', endTime: '00:00', reminders: [1440] },
    [{ allDay: false }],
    '2026-05-15 00:00 2026-05-15 01:00',
    [10],
  ],
])('what becomes %s has a length, and the alert that goes with it', (_, fields, changes, expected, reminders) => {
  const changed = changes.reduce(withKind, form(fields));
  expect([span(changed), changed.reminders]).toEqual([expected, reminders]);
});

describe.each(['Europe/London', 'America/New_York', 'America/Sao_Paulo'])('on a phone in %s', (phone) => {
  beforeAll(() => setTimeZone(phone));

  test.each<[Partial<EventForm>, string, string]>([
    [{ zone: 'America/New_York' }, '2026-05-15T14:00:00.000Z', '2026-05-15T15:00:00.000Z'],
    [{ endTime: '09:00' }, '2026-05-15T10:00:00.000Z', '2026-05-15T10:00:00.000Z'],
    [{ kind: 'deadline' }, '2026-05-15T10:00:00.000Z', '2026-05-15T10:00:00.000Z'],
    [{ allDay: true, endDay: '2026-05-01' }, '2026-05-15T00:00:00Z', '2026-05-16T00:00:00Z'],
    [{ allDay: true, endDay: '2026-05-17', endTime: '00:00' }, '2026-05-15T00:00:00Z', '2026-05-17T00:00:00Z'],
    // The clocks leave out this hour, and show the next one's twice.
    [
      { zone: 'America/New_York', startDay: '2026-03-08', startTime: '02:30', endDay: '2026-11-01', endTime: '01:30' },
      '2026-03-08T07:30:00.000Z',
      '2026-11-01T05:30:00.000Z',
    ],
    [
      { zone: 'America/New_York', startDay: '2026-03-08', startTime: '02:00', endDay: '2026-03-08', endTime: '03:00' },
      '2026-03-08T07:00:00.000Z',
      '2026-03-08T08:00:00.000Z',
    ],
    // São Paulo had no midnight on this day.
    [
      { zone: 'America/Sao_Paulo', startDay: '2018-11-04', startTime: '00:00', endDay: '2018-11-04', endTime: '02:00' },
      '2018-11-04T03:00:00.000Z',
      '2018-11-04T04:00:00.000Z',
    ],
  ])('%j lasts from %s to %s', (fields, start, end) => {
    expect(timesOf(form(fields))).toEqual({ start, end });
  });

  test('an event shows the clock of its own zone, and whole days stay the days that they are', () => {
    const tokyo = series('2026-01-01T01:00:00Z', { time_zone: 'Asia/Tokyo' });
    expect(span(formFromEvent(tokyo, '2026-07-01T01:00:00Z'))).toBe('2026-07-01 10:00 2026-07-01 11:00');
    // What takes place once has moved, whatever its row said.
    const once = { ...tokyo, rrule: '' };
    expect(span(formFromEvent(once, '2026-07-01T01:00:00Z'))).toBe('2026-01-01 10:00 2026-01-01 11:00');
    const fair = series('2026-01-01T00:00:00Z', { all_day: true, end: '2026-01-03T00:00:00Z', time_zone: phone });
    const days = formFromEvent(fair, '2026-03-28T00:00:00Z');
    expect(span(days)).toBe('2026-03-28 00:00 2026-03-29 01:00');
    expect(span(withKind(withKind(days, { allDay: false }), { allDay: true }))).toBe(span(days));
    // An event without a zone goes by the phone's.
    expect(formFromEvent({ ...tokyo, time_zone: '' }).zone).toBe(phone);
  });

  test('a whole series keeps its time of day over a change of the clocks, and its days when it loses the time', () => {
    const event = series('2026-01-03T10:00:00.000Z', { time_zone: 'Europe/London' });
    const before = formFromEvent(event, '2026-03-28T10:00:00.000Z');
    expect(updateBody(before, withStart(before, { day: '2026-03-29' }), event, 'any', 'all')).toEqual({
      scope: 'all',
      start: '2026-01-04T10:00:00.000Z',
      end: '2026-01-04T11:00:00.000Z',
    });
    const summer = series('2026-07-06T09:00:00.000Z', { time_zone: 'Europe/London' });
    const december = formFromEvent(summer, '2026-12-07T10:00:00.000Z');
    expect(updateBody(december, { ...december, allDay: true }, summer, 'any', 'all')).toMatchObject({
      all_day: true,
      start: '2026-07-06T00:00:00.000Z',
      end: '2026-07-07T00:00:00.000Z',
    });
    // In December the clocks of both zones agree.
    expect(updateBody(december, { ...december, zone: 'UTC' }, summer, 'any', 'all')).toEqual({
      scope: 'all',
      time_zone: 'UTC',
      start: '2026-07-06T10:00:00.000Z',
      end: '2026-07-06T11:00:00.000Z',
    });
  });
});

describe('a change sends only what was changed', () => {
  const event = series('2026-01-01T10:00:00.000Z');
  const occurrence_start = '2026-01-15T10:00:00.000Z';
  const initial = formFromEvent(event, occurrence_start);
  const moved = { start: '2026-01-15T11:00:00.000Z', end: '2026-01-15T12:30:00.000Z' };
  const later = { startTime: '11:00', endTime: '12:30', rule: '' };

  test.each<[Partial<EventForm>, 'this' | 'following' | 'all', object]>([
    [{ attendees: ['bo', 'ann'] }, 'all', {}],
    [
      { title: 'Sit-down', attendees: ['bo'], reminders: [] },
      'all',
      { title: 'Sit-down', attendee_ids: ['bo', 'cy'], reminders: [] },
    ],
    // Cy was invited by somebody else since.
    [{ attendees: ['ann', 'dee'] }, 'all', { attendee_ids: ['ann', 'cy', 'dee'] }],
    [later, 'this', { occurrence_start, ...moved }],
    [later, 'following', { occurrence_start, rrule: '', ...moved }],
    [later, 'all', { rrule: '', ...moved }],
  ])('%j for %s', (fields, scope, body) => {
    const now = { ...event, attendees: [...event.attendees, { user_id: 'cy', rsvp: 'yes' as const }] };
    expect(updateBody(initial, { ...initial, ...fields }, now, occurrence_start, scope)).toEqual({ scope, ...body });
  });
});

// Each series began on 30 November 2026.
test.each<[string, string, Partial<EventForm>, start: string]>([
  ['FREQ=MONTHLY', '2026-12-30', { startDay: '2027-01-02' }, '2026-12-02'],
  ['FREQ=MONTHLY', '2026-12-30', { startDay: '2026-12-31' }, '2026-12-31'],
  ['FREQ=YEARLY', '2028-11-30', { startDay: '2029-01-01' }, '2027-01-01'],
  // There was a 29 February between the two.
  ['FREQ=YEARLY;BYMONTH=11;BYMONTHDAY=30', '2027-11-30', { startDay: '2028-03-01' }, '2027-03-01'],
  ['FREQ=WEEKLY;BYDAY=MO', '2026-12-28', { startDay: '2027-01-01' }, '2026-12-04'],
  ['FREQ=WEEKLY;BYDAY=MO', '2026-12-28', { rule: 'FREQ=MONTHLY' }, '2026-11-28'],
  ['FREQ=WEEKLY;BYDAY=MO', '2026-12-28', { rule: 'FREQ=YEARLY' }, '2026-12-28'],
  ['FREQ=WEEKLY;BYDAY=MO', '2026-12-28', { rule: 'FREQ=WEEKLY;INTERVAL=2;BYDAY=MO' }, '2026-11-30'],
  ['FREQ=WEEKLY;BYDAY=MO', '2026-12-21', { rule: 'FREQ=WEEKLY;INTERVAL=2;BYDAY=MO' }, '2026-12-07'],
  ['FREQ=WEEKLY;BYDAY=MO', '2026-12-28', { rule: 'FREQ=DAILY' }, '2026-11-30'],
  ['FREQ=WEEKLY;BYDAY=MO', '2026-12-28', { rule: '' }, '2026-12-28'],
])('all of a series with %s, edited on %s to %j, begin on %s', (rule, day, { startDay, ...fields }, start) => {
  const event = series('2026-11-30T10:00:00.000Z', { rrule: rule, time_zone: 'UTC' });
  const before = formFromEvent(event, `${day}T10:00:00.000Z`);
  const edited = startDay ? withStart(before, { day: startDay }) : { ...before, ...fields };
  const body = updateBody(before, edited, event, 'any', 'all');
  expect([body.start, body.end]).toEqual([`${start}T10:00:00.000Z`, `${start}T11:00:00.000Z`]);
});
