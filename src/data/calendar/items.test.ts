/*
 * Checks how the hub's answer becomes calendar entries, and how those are picked and sorted for a
 * day. Most cases go through `itemsOf`, which wraps one event and one occurrence in an otherwise
 * empty answer; the test of a full day uses `range`, where every kind of entry meets. The time
 * zone is state shared by the tests, so those that depend on local days set it first. The tests at
 * the end cover the words for linked work and when two links count as the same.
 */
import { setTimeZone } from 'local-hub/testing/clock';

import { dateOf, utcMidnight } from './days';
import { allDayOn, buildItems, itemsOn, timedOn } from './items';
import { holidaysOf } from './web-page/items';
import { linkBadge, linkTitle } from './links';
import { linkLabel, linkState, sameLink } from './web-page/links';
import type { CalendarEvent, CalendarRange, EventLink } from './records';

/**
 * Names come back in capitals, so "ADA" in a title shows that the lookup was used, and "You" that
 * it was not.
 */
const viewer = { me: 'me', name: (id: string) => id.toUpperCase() };
const empty: CalendarRange = { calendars: [], events: [], occurrences: [], deadlines: [], time_off: [], holidays: [] };
const issue: EventLink = { source: 'issue', id: 'i', visible: true, ref: 'ABC-12', title: 'Fix login', state: 'todo' };
const milestone: EventLink = { source: 'milestone', id: 'm', visible: true, title: 'Spring' };

/**
 * The cast lets a test leave out fields such as `can_edit`; what is passed in `fields` wins over
 * the defaults.
 */
const event = (fields: Partial<CalendarEvent> = {}) =>
  ({ id: 'e', calendar_id: 'c', title: 'Tea', kind: 'event', attendees: [], link: null, ...fields }) as CalendarEvent;

/** The items of one event with one occurrence. */
const itemsOf = (fields: Partial<CalendarEvent>, start = '2026-12-20T10:00:00Z', end = '2026-12-20T11:00:00Z') =>
  buildItems(
    {
      ...empty,
      calendars: [
        { id: 'c', colour: 'sea', hidden: false },
        { id: 'hidden', colour: 'sea', hidden: true },
      ],
      events: [event(fields)],
      occurrences: [{ event_id: 'e', start, end, recurring: true }],
    },
    viewer,
  );

describe.each(['Europe/London', 'America/New_York', 'UTC', 'Pacific/Auckland'])('in %s', (zone) => {
  beforeAll(() => setTimeZone(zone));

  test('whole days are the same days everywhere', () => {
    // The hub's end is the midnight after the last day: an end on the 22nd gives 21 December as
    // `lastDay`, while `end` stays the local midnight of the 22nd.
    const [item] = itemsOf({ all_day: true }, utcMidnight('2026-12-20'), utcMidnight('2026-12-22'));
    expect(item).toMatchObject({ allDay: true, firstDay: '2026-12-20', lastDay: '2026-12-21' });
    expect([item!.start, item!.end]).toEqual([dateOf('2026-12-20'), dateOf('2026-12-22')]);
    const days = ['2026-12-19', '2026-12-20', '2026-12-21', '2026-12-22'];
    expect(days.map((day) => allDayOn([item!], day).length)).toEqual([0, 1, 1, 0]);
  });

  // Hours count from midnight of the date, so 24 is the next midnight and 26 is 02:00 a day later.
  // An end at midnight is moved back by a millisecond and stays on the 29th. The event from 0 to 0
  // has no length, and moving its end back would put its last day before its first, so that is not
  // done. The one from 23 to 48 also covers 1 April, which is not among the days asked for.
  test.each([
    ['29', 22, 24, ['2026-03-29']],
    ['28', 22, 26, ['2026-03-28', '2026-03-29']],
    ['29', 0, 0, ['2026-03-29']],
    ['31', 23, 48, ['2026-03-31']],
  ])('an event on %s March from %i to %i o’clock is on %j', (date, from, to, days) => {
    // The hours are local to the zone under test, and the text is in UTC, so the entry has to find
    // its way back to the local day.
    const at = (hours: number) => new Date(2026, 2, Number(date), hours).toISOString();
    const items = itemsOf({}, at(from), at(to));
    const on = ['2026-03-28', '2026-03-29', '2026-03-30', '2026-03-31'].filter((day) => timedOn(items, day).length > 0);
    expect(on).toEqual(days);
  });
});

const asked = (rsvp: string) => ({ attendees: [{ user_id: 'me', rsvp }] }) as Partial<CalendarEvent>;

// `undefined` means that no entry may come out; otherwise only the fields named here are compared.
// Calendar "x" is not in the answer, which gives the tone "invite", while a hidden calendar drops
// the event. In "unknown" the occurrence still names event "e", which is then not found. A "no"
// removes an event only when `invited` is set.
test.each<[string, Partial<CalendarEvent>, object | undefined]>([
  ['a plain one', {}, { key: 'e:e:2026-12-20T10:00:00Z', tone: 'sea', recurring: true, pending: false, flag: false }],
  ['on a hidden calendar', { calendar_id: 'hidden' }, undefined],
  ['on somebody else’s calendar', { calendar_id: 'x' }, { tone: 'invite' }],
  ['unknown', { id: 'x' }, undefined],
  ['an invitation declined', { invited: true, ...asked('no') }, undefined],
  ['their own, and they will not come', { invited: false, ...asked('no') }, { pending: false }],
  ['an invitation not answered', { invited: true, ...asked('pending') }, { pending: true }],
  ['a deadline', { kind: 'deadline', title: '' }, { title: 'Deadline', flag: true, badge: undefined }],
  ['an issue’s', { kind: 'deadline', title: '', link: issue }, { title: 'Fix login', badge: 'ABC-12' }],
  ['a milestone’s', { kind: 'deadline', title: '', link: milestone }, { title: 'Spring', badge: undefined }],
  ['a milestone’s with a title', { kind: 'deadline', link: milestone }, { title: 'Tea', badge: 'Spring' }],
  ['an event with a link', { link: issue }, { title: 'Tea', link: undefined, badge: undefined }],
])('an event, %s', (_, fields, item) => {
  const items = itemsOf(fields);
  // The array must match in length too, so this also proves that there is exactly one entry.
  if (item) expect(items).toMatchObject([item]);
  else expect(items).toEqual([]);
});

const day = '2026-12-20';
const off = { id: 'o', user_id: 'ada', kind: 'sick', start: '2026-12-19', end: day, status: 'pending' } as const;
const due = { id: 'i', ref: 'ABC-12', title: 'Fix login', day, can_move: true, done: true, project_key: 'ABC' };
/**
 * The records stand out of order on purpose of the sort. Compared as texts, "12:00:00.5Z" would
 * come before "12:00:00Z", so the right order shows that times are compared. No calendars are
 * given, hence the tone "invite" for all events.
 */
const range: CalendarRange = {
  ...empty,
  events: [event({ all_day: true }), event({ id: 'b', title: 'Äpfel', all_day: true }), event({ id: 't' })],
  occurrences: [
    { event_id: 't', start: `${day}T12:00:00.5Z`, end: `${day}T13:00:00Z`, recurring: false },
    { event_id: 't', start: `${day}T12:00:00Z`, end: `${day}T13:00:00Z`, recurring: false },
    { event_id: 'e', start: utcMidnight(day), end: utcMidnight('2026-12-21'), recurring: false },
    { event_id: 'b', start: utcMidnight(day), end: utcMidnight('2026-12-21'), recurring: false },
  ],
  deadlines: [
    { ...due, source: 'issue', project_id: 'p' },
    { ...due, source: 'milestone', project_id: 'p', title: 'Spring', done: false },
  ],
  time_off: [
    { ...off, note: '', decision_note: '', can_decide: false, can_cancel: false },
    { ...off, user_id: 'me', kind: 'other', start: day, status: 'declined' } as never,
    { ...off, id: 'x', status: 'declined' } as never,
    { ...off, id: 'y', status: 'cancelled' } as never,
  ],
  holidays: [{ day, name: 'Sunday' }],
};

test('a day: holidays, who is off, what is due, whole days, then hour by hour', () => {
  setTimeZone('UTC');
  const items = buildItems(range, viewer);
  // Ada's declined and cancelled requests are missing, while the viewer's own declined one stays.
  // "Äpfel" comes before "Tea" by the rules of the language; by character codes it would come
  // after.
  expect(itemsOn(items, day).map(({ title, tone, occurrence }) => [title, tone, occurrence])).toEqual([
    ['Sunday', 'holiday', undefined],
    ['ADA: sick', 'off', undefined],
    ['Declined: time off', 'off', undefined],
    ['ABC-12 Fix login', 'deadline', undefined],
    ['Spring', 'milestone', undefined],
    ['Äpfel', 'invite', utcMidnight(day)],
    ['Tea', 'invite', utcMidnight(day)],
    ['Tea', 'invite', `${day}T12:00:00Z`],
    ['Tea', 'invite', `${day}T12:00:00.5Z`],
  ]);
  // On the 19th only Ada's sick leave remains, as it is the only record that begins before the
  // 20th.
  expect(itemsOn(items, '2026-12-19')).toMatchObject([{ key: 't:o', pending: true, canMove: false, timeOff: off }]);
  // The events here carry no `can_edit`, so only the deadlines pass, in the order in which they
  // were built.
  expect(items.filter(({ canMove }) => canMove).map(({ key, done }) => [key, done])).toEqual([
    ['d:issue:i', true],
    ['d:milestone:i', false],
  ]);
  expect(holidaysOf(items)).toEqual(new Set([day]));
  // Before the hub has answered there is no range, and the list is empty.
  expect(buildItems(undefined, viewer)).toEqual([]);
});

// The hidden copies still hold their title and number, so the words must depend on `visible`
// alone. The state of a hidden issue is still told.
test('of linked work that is hidden, only its kind is told', () => {
  const links = [issue, milestone, { ...issue, visible: false }, { ...milestone, visible: false }];
  expect(links.map(linkTitle)).toEqual(['Fix login', 'Spring', 'A linked issue', 'A linked milestone']);
  expect(links.map(linkBadge)).toEqual(['ABC-12', 'Spring', undefined, undefined]);
  expect(links.map(linkLabel)).toEqual(['ABC-12 Fix login', 'Spring', 'A linked issue', 'A linked milestone']);
  expect(links.map(linkState)).toEqual(['To do', '', 'To do', '']);
});

// A missing link and `null` count as the same. A new title makes no difference, but a change of
// `visible` does.
test.each([
  [undefined, null, true],
  [issue, undefined, false],
  [issue, { ...issue, title: 'New' }, true],
  [issue, { ...issue, visible: false }, false],
])('links that lead to the same work', (a, b, same) => expect(sameLink(a, b)).toBe(same));
