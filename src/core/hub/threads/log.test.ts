/*
 * Runs `threadLogQuery` and `readOlderEvents` against a test hub whose events reach the cache in
 * two ways: in the answers to requests, and over a connection that passes each parsed event to
 * `applyThreadEvent`. Clearing `listening` cuts the second way and so makes gaps. The tests then
 * compare the held numbers with the hub's own log. All of them use one session whose log grows as
 * they write, so expected numbers are computed from `thread.last_seq` when they are needed.
 */
import { QueryObserver } from '@tanstack/react-query';
import { log, pass } from 'local-hub/session-log';
import { testPhone } from 'local-hub/testing/phone';
import { say } from 'local-hub/turns';

import type { ThreadLog } from '@/core/session/log/log-event';

import { parseThreadEvent } from './live-events';
import { applyThreadEvent } from './web-page/live-events';
import { LOG_PAGE, readOlderEvents, threadLogQuery } from './log';
import { threadKeys } from './queries';

const { hub, client, session } = testPhone('p-mara');
const company = hub.companies[0]!;
const thread = company.threads.find(({ last_seq }) => last_seq > 1000 && last_seq < 2000)!;
const query = threadLogQuery(client, thread.id);

const write = (text: string) => log({ hub, company }, thread, say(text));
const stream = (text: string) => pass({ hub, company }, thread, { kind: 'text_delta', data: { text } });
const tick = () => new Promise((resolve) => setTimeout(resolve, 0));

const held = () => client.getQueryData<ThreadLog>(threadKeys.log(thread.id));
const heldSeqs = () => held()?.events.map(({ seq }) => seq);
/** The numbers of all events on the hub from `first` on. */
const seqsFrom = (first = 1) => company.logs.get(thread.id).flatMap(({ seq }) => (seq >= first ? seq : []));

/** Shows the log, as a screen does, until the function that it returns is called. */
const show = () => new QueryObserver(client, query).subscribe(() => {});
async function settled() {
  // The first tick comes before the first count, so that a fetch which is about to start is not
  // overlooked.
  await tick();
  while (client.isFetching() > 0) await tick();
}

let calls = 0;
let listening = true;

beforeAll(() => {
  const send = (text: string) => {
    // While `listening` is false the message is dropped unread. Messages that are no session event
    // parse to null and are ignored too.
    const event = listening && parseThreadEvent(text);
    if (event) applyThreadEvent(client, event);
  };
  hub.connect({ send, close: () => {} }, session.token);
});

beforeEach(() => {
  client.clear();
  hub.faults.follow(() => void (calls += 1));
  calls = 0;
  listening = true;
});

/** Events that the phone does not hear of. */
function missEvents(count: number) {
  listening = false;
  for (let at = 0; at < count; at += 1) write(`missed ${at}`);
  listening = true;
}

test('the newest page comes first, older ones on demand', async () => {
  await client.fetchQuery(query);
  // With a `last_seq` of 1500 this is 1301 to 1500, which is 200 events.
  expect(heldSeqs()).toEqual(seqsFrom(thread.last_seq - LOG_PAGE + 1));
  expect(held()).toMatchObject({ hasOlder: true, earlier: [{ kind: 'limits' }] });

  while (held()?.hasOlder) await readOlderEvents(client, thread.id);
  expect(heldSeqs()).toEqual(seqsFrom());

  calls = 0;
  // `hasOlder` is false by now, so the function returns before it asks the hub.
  await readOlderEvents(client, thread.id);
  expect(calls).toBe(0);
});

test('live events extend the log without a request, and a catch-up with nothing new changes nothing', async () => {
  await client.fetchQuery(query);
  calls = 0;
  stream('Sea');
  stream(' level');
  expect(held()?.streaming).toBe('Sea level');
  write('Sea level');
  expect(held()).toMatchObject({ lastSeq: thread.last_seq, streaming: '' });
  expect(calls).toBe(0);

  const before = held();
  // `catchUp` asks from one before the last held event, so the answer repeats that event and
  // brings nothing else. The merge must then return the very same object, as `structuralSharing`
  // is off and would not restore it.
  await client.refetchQueries({ queryKey: query.queryKey });
  expect(held()).toBe(before);
  expect(calls).toBe(1);
});

test('a gap is closed over several pages once a screen shows the log', async () => {
  await client.fetchQuery(query);
  missEvents(2 * LOG_PAGE + 50);
  // This event does not fit behind the held ones, so the log is invalidated. Without an observer
  // that starts no fetch.
  write('heard');
  // Nobody looks yet. What comes in meanwhile must not make the log pass for complete.
  stream('and');
  await readOlderEvents(client, thread.id);
  // The 450 missed events and the one that was heard make 451.
  expect(held()).toMatchObject({ streaming: 'and', lastSeq: thread.last_seq - 2 * LOG_PAGE - 51 });
  // The new observer fetches only because the log is still invalidated: `staleTime` is infinite,
  // and `writeLog` had to renew the mark after both writes above.
  const leave = show();
  await settled();
  expect(heldSeqs()).toEqual(seqsFrom(held()?.firstSeq));
  leave();
});

test('after thousands of missed events the log begins again at its newest page', async () => {
  await client.fetchQuery(query);
  missEvents(3000);
  calls = 0;
  await client.refetchQueries({ queryKey: query.queryKey });
  expect(heldSeqs()).toEqual(seqsFrom(thread.last_seq - LOG_PAGE + 1));
  expect(held()?.hasOlder).toBe(true);
  // One request for what follows the held log, one for the newest page. The distance between them
  // exceeds `MOST_MISSED`, so the pages in between are not read.
  expect(calls).toBe(2);
});

test.each([
  ['has said nothing since', 0],
  ['has said other things since', 20],
])('a hub that was restored from a backup and %s is believed', async (_name, said) => {
  await client.fetchQuery(query);
  const events = company.logs.get(thread.id);
  events.splice(-12);
  // A minute ahead, so that a new event under a removed number differs from the held one by more
  // than the second that `isSameEvent` allows.
  const later = jest.spyOn(hub, 'now').mockReturnValue(new Date(Date.now() + 60_000));
  missEvents(said);
  later.mockRestore();
  await client.refetchQueries({ queryKey: query.queryKey });
  // Times are compared as well, since the numbers alone could agree between the old log and the
  // restored one.
  expect(held()?.events.map(({ seq, at }) => [seq, at])).toEqual(
    events.slice(-LOG_PAGE).map(({ seq, at }) => [seq, at]),
  );
});

test.each([
  ['the first load', 0],
  ['a catch-up', 3 * LOG_PAGE],
])('the log stays complete while live events arrive during %s', async (_name, missed) => {
  if (missed > 0) await client.fetchQuery(query);
  // 600 missed events stay below `MOST_MISSED`, so the catch-up has to close the gap and may not
  // begin again at the newest page.
  missEvents(missed);
  const leave = show();
  const fetched = client.refetchQueries({ queryKey: query.queryKey });
  for (let at = 0; at < 40; at += 1) {
    write(`live ${at}`);
    if (at % 4 === 0) await tick();
  }
  await fetched;
  await settled();
  expect(heldSeqs()).toEqual(seqsFrom(held()?.firstSeq));
  leave();
});

test.each([
  ['the first load', 0],
  ['a catch-up', 3],
])('an event that overtakes the answer of %s waits for it', async (_name, missed) => {
  if (missed > 0) await client.fetchQuery(query);
  missEvents(missed);
  const { fetch } = globalThis;
  globalThis.fetch = async (...request) => {
    const answer = await fetch(...request);
    // The answer is already made when this event is written, so the event reaches the cache first
    // and is missing from the answer. It is held back until the fetch ends, which saves a second
    // request.
    write('too late for the answer');
    return answer;
  };
  calls = 0;
  await (missed > 0 ? client.refetchQueries({ queryKey: query.queryKey }) : client.fetchQuery(query));
  globalThis.fetch = fetch;
  expect(held()?.lastSeq).toBe(thread.last_seq);
  expect(calls).toBe(1);
});

test('a catch-up that is cut short is made up for by the next screen', async () => {
  await client.fetchQuery(query);
  missEvents(3);
  hub.faults.on('GET', { delay: 20 });
  const leave = show();
  void client.invalidateQueries({ queryKey: query.queryKey });
  stream('a word');
  // This takes away the only observer and so aborts the fetch. The abort listener in the query
  // function invalidates the log again, which makes the next observer fetch.
  leave();
  await settled();
  expect(held()?.lastSeq).toBe(thread.last_seq - 3);

  hub.faults.clear();
  const leaveAgain = show();
  await settled();
  expect(held()?.lastSeq).toBe(thread.last_seq);
  leaveAgain();
});

test('an older page is dropped when the log was read anew meanwhile', async () => {
  await client.fetchQuery(query);
  hub.faults.on('GET', { delay: 20 });
  const older = readOlderEvents(client, thread.id);
  // Lets the delayed request leave before the fault is cleared, so that the fetch below is not
  // delayed.
  await tick();
  hub.faults.clear();
  client.removeQueries({ queryKey: query.queryKey });
  // Moves the newest page on by 30. Otherwise the new log would have the same `firstSeq`, and the
  // older page would be accepted.
  missEvents(30);
  await client.fetchQuery(query);
  await older;
  expect(heldSeqs()).toEqual(seqsFrom(thread.last_seq - LOG_PAGE + 1));
});

test('a failed page leaves the log as it was', async () => {
  await client.fetchQuery(query);
  const before = held();
  missEvents(5);
  hub.faults.on('GET', { status: 404 });
  await expect(readOlderEvents(client, thread.id)).rejects.toMatchObject({ status: 404 });
  // `refetchQueries` does not reject when a query fails, so the error is read from the query's
  // state below.
  await client.refetchQueries({ queryKey: query.queryKey });
  expect(held()).toBe(before);
  expect(client.getQueryState(query.queryKey)?.error).toMatchObject({ status: 404 });
});
