/*
 * Checks what the calendar's management hooks and the web page's queries send to the hub, and what
 * they make of its answer. Both tables name a request as method and path, and `catchCalls` records
 * the calls in place of a real hub. All cases share one phone and its query client, which is also
 * where stale entries are looked up after a change.
 */
import type { QueryKey } from '@tanstack/react-query';
import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';
import { catchCalls, staleKeys } from 'local-hub/testing/caught-calls';

import {
  useAddHoliday,
  useCreateCalendar,
  useCreateFeed,
  useDeleteFeed,
  useDeleteHoliday,
  useImportCalendar,
  useSetCalendarView,
  useUpdateCalendarSettings,
} from './calendars';
import {
  calendarFeedsQuery,
  calendarTeamQuery,
  issueDueQuery,
  linkCandidatesQuery,
  linkedEventsQuery,
  offTodayQuery,
  waitingTimeOffQuery,
} from '../web-page/queries';

const phone = testPhone();
const { client } = phone;
const { change } = testScreen(phone);

const body = { name: 'Tides' };

// The ids move from the argument into the path, so they must not turn up again in the body.
test.each([
  ['PUT /calendars/c/view', () => change(useSetCalendarView, { id: 'c', hidden: true }), { hidden: true }],
  ['POST /calendars', () => change(useCreateCalendar, body), body],
  [
    'POST /calendars/c/import',
    () => change(useImportCalendar, { id: 'c', ics: 'BEGIN', zone: 'UTC' }),
    { ics: 'BEGIN', time_zone: 'UTC' },
  ],
  ['PATCH /calendar/settings', () => change(useUpdateCalendarSettings, body), body],
  ['POST /calendar/holidays', () => change(useAddHoliday, body), body],
  ['DELETE /calendar/holidays/h', () => change(useDeleteHoliday, 'h'), undefined],
  ['POST /calendar/feeds', () => change(useCreateFeed, 'c'), { calendar_id: 'c' }],
  ['DELETE /calendar/feeds/f', () => change(useDeleteFeed, 'f'), undefined],
])('%s', async (request, make, sentBody) => {
  // Only a query that is in the cache can become stale, so one is put there before the change.
  client.setQueryData(['calendar', 'any'], true);
  const sent = catchCalls();
  await make();
  // Comparing the whole list also proves that nothing was sent twice.
  expect(sent).toEqual([{ request, body: sentBody }]);
  expect(staleKeys(client)).toEqual(['calendar']);
});

const list = [body];

// The last two columns are the hub's answer and what the query keeps of it: lists are taken out of
// their wrapper, and the spaces around "tide" are gone. An answer without a due date becomes
// `null`, because React Query does not accept `undefined` as data.
test.each<[string, { queryKey: QueryKey; queryFn?: unknown }, answer: object, taken: unknown]>([
  ['GET /calendar/team?from=a&to=b', calendarTeamQuery('a', 'b'), body, body],
  ['GET /time-off?waiting=true', waitingTimeOffQuery, { time_off: list }, list],
  ['GET /calendar/feeds', calendarFeedsQuery, { feeds: list }, list],
  ['GET /calendar/off?day=2026-12-20', offTodayQuery('2026-12-20'), body, body],
  ['GET /issues/i/due', issueDueQuery('i'), {}, null],
  ['GET /calendar/link-candidates?q=tide', linkCandidatesQuery(' tide '), { candidates: list }, list],
  ['GET /calendar/linked/issue/i', linkedEventsQuery('issue', 'i'), { events: list }, list],
])('%s', async (request, query, answer, taken) => {
  const sent = catchCalls(answer);
  await expect(client.fetchQuery(query as { queryKey: QueryKey })).resolves.toEqual(taken);
  expect(sent).toEqual([{ request }]);
});
