import { logOf, log as tell } from 'local-hub/session-log';
import { testPhone } from 'local-hub/test-phone';
import { say } from 'local-hub/turns';

import type { ThreadLog } from '@/core/session/log-event';

import { applyThreadEvent, parseThreadEvent } from './live-events';
import { LOG_PAGE, readOlderEvents, threadLogQuery } from './log';
import { threadKeys } from './queries';

const { hub, client, session } = testPhone('p-mara');
const [company] = hub.companies;
if (!company) throw new Error('no company');
const place = { hub, company };
const thread = company.threads.find(({ last_seq }) => last_seq > 1000 && last_seq < 2000)!;
const query = threadLogQuery(client, thread.id);

const held = () => client.getQueryData<ThreadLog>(threadKeys.log(thread.id))!;
const seqs = (log: ThreadLog) => log.events.map(({ seq }) => seq);
const upTo = (last: number, first = 1) => Array.from({ length: last - first + 1 }, (_, at) => first + at);

let calls: string[] = [];
let leave: (() => void) | null;

/** The phone's live socket, cut when `listening` is off. */
let listening = true;
beforeAll(() => {
  hub.faults.follow((call) => void calls.push(call));
  const send = (text: string) => {
    const event = listening && parseThreadEvent(text);
    if (event) applyThreadEvent(client, event);
  };
  leave = hub.connect({ send, close: () => {} }, session.token);
});
afterAll(() => leave?.());
beforeEach(() => {
  calls = [];
  listening = true;
});

test('the newest page first, older ones on demand', async () => {
  await client.fetchQuery(query);
  expect(seqs(held())).toEqual(upTo(thread.last_seq, thread.last_seq - LOG_PAGE + 1));
  expect(held()).toMatchObject({ hasOlder: true, earlier: [{ kind: 'limits' }] });

  while (held().hasOlder) await readOlderEvents(client, thread.id);
  expect(seqs(held())).toEqual(upTo(thread.last_seq));
  const before = calls.length;
  await readOlderEvents(client, thread.id);
  expect(calls).toHaveLength(before);
});
