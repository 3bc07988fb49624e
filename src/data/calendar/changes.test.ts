/*
 * Makes each change of the calendar against a test hub and checks what is asked of it and what the
 * calendar shows afterwards. The table at the top compares the requests that follow a change. The
 * later tests read the days again and look at the effect, for a refused answer, single events of a
 * series, a change of clocks and plain words. They all use the same phone and the same query
 * cache, so what is to be seen after a change has to be read afresh.
 */
import { setTimeZone } from 'local-hub/testing/clock';
import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';

import { milestonesQuery } from '@/data/issues/queries';

import {
  useCreateEvent,
  useDecideTimeOff,
  useDeleteEvent,
  useMoveDeadline,
  useQuickAdd,
  useRequestTimeOff,
  useRespondEvent,
  useUpdateEvent,
} from './changes';
import { addDays, dayOf } from './days';
import { buildItems, itemsOn } from './items';
import { calendarEventQuery, calendarRangeQuery, calendarSettingsQuery, quickPreviewQuery } from './queries';
import type { NewEvent } from './records';
import { rangeOf } from './web-page/views';

// Comes before `today` and the range are worked out, because both depend on the phone's zone.
setTimeZone('Europe/Dublin');
const phone = testPhone();
const { hub, client } = phone;
const { show, change } = testScreen(phone);

const today = dayOf(new Date());
const { from, to } = rangeOf('agenda', today);
const month = calendarRangeQuery(from.toISOString(), to.toISOString());
/**
 * With `staleTime: 0` the days are fetched from the hub each time. Otherwise the cached range
 * could be returned, and a test would compare the state from before its change.
 */
const items = async () =>
  buildItems(await client.fetchQuery({ ...month, staleTime: 0 }), { me: 'tidewater-mara', name: (id) => id });

// Puts the settings and milestones on screen, so that a change has something to refresh. The tests
// expect exactly these reads after their requests.
beforeAll(() => show(calendarSettingsQuery, milestonesQuery('harbour')));

/**
 * What is read again after each change in the table; a moved deadline adds the milestones of its
 * project.
 */
const READ = ['GET /calendar/settings'];
const REVIEW = 'event-3';
/**
 * Also the base of the daily series further down, which replaces its times, zone and rule.
 */
const tea: NewEvent = {
  calendar_id: 'cal-mara',
  kind: 'event',
  title: 'Tea',
  all_day: false,
  start: `${today}T15:00:00Z`,
  end: `${today}T15:30:00Z`,
  time_zone: 'UTC',
  rrule: '',
  reminders: [],
  location: '',
  description: '',
  attendee_ids: [],
};

// Each row has the request, the change that sends it and the reads that have to follow. The same
// event is changed, then answered, then deleted, so its deletion has to stay the last of the
// three.
test.each([
  ['POST /calendar/events', () => change(useCreateEvent, tea), READ],
  [`PATCH /calendar/events/${REVIEW}`, () => change(useUpdateEvent, { id: REVIEW, body: { title: 'Alarms' } }), READ],
  [`PUT /calendar/events/${REVIEW}/rsvp`, () => change(useRespondEvent, { id: REVIEW, rsvp: 'yes' }), READ],
  [`DELETE /calendar/events/${REVIEW}`, () => change(useDeleteEvent, { id: REVIEW }), READ],
  ['POST /calendar/quick', () => change(useQuickAdd, { text: 'Cake tomorrow 16:00', zone: 'Europe/Dublin' }), READ],
  [
    'PUT /calendar/deadlines/milestone/ms-spring',
    () => change(useMoveDeadline, { source: 'milestone', id: 'ms-spring', day: today }),
    [...READ, 'GET /projects/harbour/milestones'],
  ],
  ['POST /time-off', () => change(useRequestTimeOff, { kind: 'vacation', start: today, end: today, note: '' }), READ],
  [
    'POST /time-off/off-3/decision',
    () => change(useDecideTimeOff, { id: 'off-3', decision: 'approve', note: 'Enjoy' }),
    READ,
  ],
])('%s', async (request, make, read) => {
  // `asked` is compared from the change's own request on, and the rest of the outcome is checked
  // separately.
  const { asked, ...done } = await make();
  // What is made is told from what was there, so its day may be read first.
  expect(asked.slice(asked.indexOf(request))).toEqual([request, ...read]);
  // A form closes at once.
  expect(done).toMatchObject({ waited: !['POST /calendar/events', 'POST /time-off'].includes(request) });
  expect(done).not.toHaveProperty('error');
});

test('a refused answer shows what is so at the hub', async () => {
  const { error, asked } = await change(useRespondEvent, { id: 'event-2', rsvp: 'no' });
  expect(error).toMatchObject({ status: 404 });
  // The first entry is the refused request itself. The settings are read again behind it although
  // nothing was changed.
  expect(asked.slice(1)).toEqual(READ);
});

test('one of a series is moved, another deleted, and the rest stays', async () => {
  const standUps = async () => (await items()).filter(({ event }) => event?.title === 'Stand-up');
  const [first, second, ...rest] = await standUps();
  const addresses: string[] = [];
  // The hub's `fetch` is replaced for one deletion, to see the query in its address. It is called
  // on `hub`, so that it keeps its `this`, and put back before the next change.
  const { fetch } = hub;
  hub.fetch = (request) => {
    addresses.push(request.url);
    return fetch.call(hub, request);
  };
  await change(useDeleteEvent, { id: first!.event!.id, scope: 'this', occurrence: first!.occurrence });
  hub.fetch = fetch;
  // The scope and the start of the occurrence are the whole query; without them the request would
  // not say which one of the series is meant.
  expect(Object.fromEntries(new URL(addresses[0]!).searchParams)).toEqual({
    scope: 'this',
    occurrence_start: first!.occurrence,
  });

  // The second stand-up now begins when it used to end, and lasts 60,000 ms, one minute.
  const later = { start: second!.end.toISOString(), end: new Date(second!.end.getTime() + 60_000).toISOString() };
  // `occurrence_start` is the old start, which tells the hub which occurrence to move; the new
  // time is in `start`.
  const body = { ...later, scope: 'this', occurrence_start: second!.occurrence } as const;
  await change(useUpdateEvent, { id: second!.event!.id, body });
  // Sorted by start, because the moved one need not come back in its old place. The first has
  // gone, the second has its new start, and the rest are as before.
  const now = (await standUps()).sort((a, b) => a.start.getTime() - b.start.getTime());
  expect(now.map(({ occurrence }) => occurrence)).toEqual([later.start, ...rest.map(({ occurrence }) => occurrence)]);
  // The moved one no longer counts as part of a series.
  expect(now[0]).toMatchObject({ recurring: false });
});

// London's clocks go forward on 29 March 2026. Ten o'clock there is 10:00 UTC on the 27th and
// 28th, but 09:00 UTC on the 29th and 30th.
test('a series keeps its hour when clocks change', async () => {
  const { answer } = await change(useCreateEvent, {
    ...tea,
    start: '2026-03-27T10:00:00Z',
    end: '2026-03-27T10:30:00Z',
    time_zone: 'Europe/London',
    rrule: 'FREQ=DAILY;COUNT=4',
  });
  // The range covers seven days, so four starts also show that `COUNT=4` ends the series.
  const range = await client.fetchQuery(calendarRangeQuery('2026-03-27T00:00:00Z', '2026-04-03T00:00:00Z'));
  const starts = range.occurrences.filter(({ event_id }) => event_id === answer!.id).map(({ start }) => start);
  // Characters 8 to 15 of the ISO text are the day and the time, such as "27T10:00".
  expect(starts.map((start) => start.slice(8, 16))).toEqual(['27T10:00', '28T10:00', '29T09:00', '30T09:00']);
  await expect(client.fetchQuery(calendarEventQuery(answer!.id))).resolves.toMatchObject({ repeat_text: 'Every day' });
});

test('plain words are understood before they are added', async () => {
  const read = async (text: string) => client.fetchQuery(quickPreviewQuery(text, 'Europe/Dublin'));
  // Compared with the number after both previews: reading words must not add anything.
  const before = (await items()).length;
  await expect(read('stand-up every weekday 10:00')).resolves.toEqual({
    draft: { title: 'Stand-up', parts: ['Every weekday', '10:00'] },
  });
  await expect(read('off tomorrow')).resolves.toMatchObject({ time_off: { start: addDays(today, 1) } });
  expect(await items()).toHaveLength(before);
  // Spaces around the text do not count, so " a " is too short to ask about, while two letters are
  // enough.
  expect([' a ', 'ab'].map((text) => quickPreviewQuery(text, 'UTC').enabled)).toEqual([false, true]);

  await change(useQuickAdd, { text: 'Soup tomorrow 12:30', zone: 'Europe/Dublin' });
  const tomorrow = itemsOn(await items(), addDays(today, 1));
  // `getHours` answers in the phone's zone, Dublin, which is also the zone in which the words were
  // meant.
  expect(tomorrow.find(({ title }) => title === 'Soup')?.start.getHours()).toBe(12);
});
