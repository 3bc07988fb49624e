/*
 * Checks against a local hub that a write whose answer got lost counts as done, and that a write
 * which never arrived still fails. The caches are filled first, as on a phone that has its screens
 * open. Each row then sends the same content three times: with the answer lost, with no fault, and
 * with the request lost. What really arrived is counted in the hub's own records and not in the
 * phone's cache.
 */
import type { Fault } from 'local-hub/faults';
import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';

import { meQuery } from '@/core/hub/people/queries';

import { useCreateEvent, useQuickAdd, useRequestTimeOff } from './calendar/changes';
import { addDays, localToday } from './calendar/days';
import { calendarRangeQuery, quickPreviewQuery } from './calendar/queries';
import type { NewEvent } from './calendar/records';
import { rangeOf } from './calendar/web-page/views';
import { useCreateChannelWith, useCreateMessage } from './chat/changes';
import { messagesQuery, repliesQuery } from './chat/queries';
import { useCreateComment, useCreateIssue } from './issues/changes';
import { commentsQuery, issuesQuery } from './issues/queries';

const phone = testPhone();
const { show, change } = testScreen(phone);
/**
 * The hub adds to the arrays of this object as writes arrive. The test keeps hold of them and
 * reads their length again after each send.
 */
const company = phone.hub.companies[0]!;

const CHAT = 'c-group';
const ROOT = 'c-group-4';
const ISSUE = 'issue-harb-3';

const { from, to } = rangeOf('agenda', localToday());
/**
 * Start and end are the same moment. It is counted from today, so it lies ahead on whatever day
 * the test runs.
 */
const DEADLINE: NewEvent = {
  calendar_id: 'cal-mara',
  kind: 'deadline',
  title: 'Tides',
  all_day: false,
  start: `${addDays(localToday(), 2)}T15:00:00Z`,
  end: `${addDays(localToday(), 2)}T15:00:00Z`,
  time_zone: 'UTC',
  rrule: '',
  reminders: [],
  location: '',
  description: '',
  attendee_ids: [],
};
/**
 * Makes a sender that takes a fault, like those written out in the other rows. The preview is
 * fetched before each send, with the same text and zone.
 */
const inWords = (text: string) => async (fault?: Fault) => {
  // As the box does while they are typed.
  await phone.client.fetchQuery(quickPreviewQuery(text, 'UTC'));
  return change(useQuickAdd, { text, zone: 'UTC' }, fault);
};

beforeAll(async () => {
  // Messages are read in pages, so they need `fetchInfiniteQuery` and cannot go through `show`
  // with the others.
  await phone.client.fetchInfiniteQuery(messagesQuery(CHAT));
  const days = calendarRangeQuery(from.toISOString(), to.toISOString());
  await show(meQuery, repliesQuery(CHAT, ROOT), commentsQuery(ISSUE), issuesQuery('harbour', {}), days);
});

// A row has a name for the title, the hub's array in which the record must turn up, and the
// sender.
test.each([
  ['message', company.messages, (fault?: Fault) => change(() => useCreateMessage(CHAT), { body: 'Soup?' }, fault)],
  [
    'reply',
    company.messages,
    (fault?: Fault) => change(() => useCreateMessage(CHAT), { body: 'Yes', thread_root_id: ROOT }, fault),
  ],
  [
    'channel of a project',
    company.channels,
    (fault?: Fault) =>
      change(
        useCreateChannelWith,
        { body: { name: 'Tide Tables', private: false, project_id: 'harbour' }, memberIds: [] },
        fault,
      ),
  ],
  ['comment', company.comments, (fault?: Fault) => change(() => useCreateComment(ISSUE), 'Nice', fault)],
  ['issue', company.issues, (fault?: Fault) => change(() => useCreateIssue('harbour'), { title: 'Fog' }, fault)],
  ['deadline', company.events, (fault?: Fault) => change(useCreateEvent, DEADLINE, fault)],
  [
    'day off',
    company.timeOff,
    (fault?: Fault) =>
      change(useRequestTimeOff, { kind: 'sick', start: localToday(), end: localToday(), note: '' }, fault),
  ],
  ['event in plain words', company.events, inWords('Soup tomorrow 12:30')],
  ['day off in plain words', company.timeOff, inWords('off tomorrow')],
])(
  'a new %s whose answer alone is lost has not failed, and the same words after it are another',
  async (...[, there, send]) => {
    // Some rows share an array, such as message and reply, so each counts from the length that it
    // finds.
    const before = there.length;
    const errorAfter = async (fault?: Fault) => [(await send(fault)).error, there.length - before];
    // The hub has the record, so there is one more and no error.
    expect(await errorAfter({ lose: 'answer' })).toEqual([undefined, 1]);
    // The same words without a fault make a second record: the first is not mistaken for it.
    expect(await errorAfter()).toEqual([undefined, 2]);
    // Nothing reached the hub, so the count stays at 2 and the error has status 0. The two earlier
    // records with the same words must not pass for this one.
    expect(await errorAfter({ lose: 'request' })).toEqual([expect.objectContaining({ status: 0 }), 2]);
  },
);
