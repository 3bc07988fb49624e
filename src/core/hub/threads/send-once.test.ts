/*
 * Runs `sendOnce` against a simulated hub whose faults lose answers or requests, then compares the
 * messages that really reached the session's log. `before` marks where a test's own events begin.
 * `unsure` in `send-once.ts` outlives a test, so each one settles or replaces its uncertain
 * message before it ends.
 */
import { testPhone } from 'local-hub/testing/phone';

import { KIND } from '@/core/session/log-event';

import { threadLogQuery } from './log';
import { sendThreadMessage, steerThread } from './messages';
import { sendOnce } from './send-once';

const { hub, client } = testPhone('p-mara');
const company = hub.companies[0]!;
const { id } = company.threads.find(({ state }) => state === 'idle')!;

const arrived = () =>
  company.logs
    .get(id)
    .slice(before)
    .flatMap(({ kind, data }) => (kind === KIND.message ? [data.text] : []));

const send = (text: string, post = sendThreadMessage) => sendOnce(client, id, { text }, post);

let before = 0;
beforeEach(async () => {
  client.clear();
  // `sendOnce` takes `after` from this cached log; without it `hasArrived` is false and no lost
  // message could be found.
  before = (await client.fetchQuery(threadLogQuery(client, id))).lastSeq;
});
afterEach(() => hub.faults.clear());

test('a message whose answer alone is lost has not failed', async () => {
  hub.faults.on('POST', { lose: 'answer' });
  await send('Check the pump');
  hub.faults.on('POST', { statusAfter: 504 });
  await send('And the valve', steerThread);
  expect(arrived()).toEqual(['Check the pump', 'And the valve']);
});

test.each(['answer', 'request'] as const)(
  'after the network took the %s, the next try brings the message once',
  async (lose) => {
    hub.faults.on('', { lose });
    await expect(send('Go on')).rejects.toMatchObject({ status: 0 });
    // This try fails while it searches the log, before the entry in `unsure` is dropped, so the
    // third still knows from where to search.
    await expect(send('Go on')).rejects.toMatchObject({ status: 0 });
    hub.faults.clear();
    await send('Go on');
    expect(arrived()).toEqual(['Go on']);
    // The same words once more are another message.
    await send('Go on');
    expect(arrived()).toEqual(['Go on', 'Go on']);
  },
);

test('other words go although the earlier ones may have arrived, and a refusal is a failure', async () => {
  hub.faults.on('', { lose: 'answer' });
  await expect(send('Stop')).rejects.toMatchObject({ status: 0 });
  hub.faults.clear();
  await send('Stop it');
  // A refusal is thrown at once, with no search of the log.
  hub.faults.on('POST', { status: 409 });
  await expect(send('Go')).rejects.toMatchObject({ status: 409 });
  expect(arrived()).toEqual(['Stop', 'Stop it']);
});
