/*
 * Checks the web page's calls at the wire: `catchCalls` gives a canned answer, and each row of the
 * table compares what was sent with a method, a path and, where there is one, a body. The second
 * test looks at the query cache instead, where a start leaves a session only if the answer is one.
 */
import { catchCalls } from 'local-hub/testing/caught-calls';
import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';

import { pendingGoogleLinkQuery } from '@/core/hub/account/web-page/queries';

import { threadKeys } from '../queries';
import {
  endThreadTerminal,
  saveThreadFile,
  steerThreadNow,
  threadTerminalRunning,
  useCompactThread,
  useRemoveMachine,
  useStartSession,
} from './changes';
import { threadEventQuery } from './queries';

const phone = testPhone();
const { client } = phone;
const { change } = testScreen(phone);

test.each<[request: string, make: () => Promise<unknown>, body?: unknown]>([
  ['GET /auth/google/link', () => client.fetchQuery(pendingGoogleLinkQuery)],
  ['GET /threads/t/events/7', () => client.fetchQuery(threadEventQuery('t', 7))],
  ['POST /threads/t/compact', () => change(() => useCompactThread('t'), undefined)],
  ['DELETE /machines/m', () => change(useRemoveMachine, 'm')],
  ['POST /threads/t/steers/s/now', () => steerThreadNow('t', 's')],
  [
    'PUT /threads/t/files',
    () => saveThreadFile('t', '', 'a.ts', 'hi', 'x'),
    { path: 'a.ts', text: 'hi', base_hash: 'x' },
  ],
  ['GET /threads/t/terminals/2', () => threadTerminalRunning('t', 2)],
  ['DELETE /threads/t/terminals/2', () => endThreadTerminal('t', 2)],
])('%s', async (request, make, body = undefined) => {
  // One answer serves all rows; `running` is there for `threadTerminalRunning`, which reads it.
  const sent = catchCalls({ id: 't', running: true });
  await make();
  // The whole list is compared, so a second request would fail the row too.
  expect(sent).toEqual([{ request, ...(body !== undefined && { body }) }]);
});

test('a start that the hub keeps for later makes no session', async () => {
  client.clear();
  catchCalls({ queued_id: 'q' });
  await change(useStartSession, {} as never);
  // The first part of the key, `threads`, is shared by the lists and the single sessions, so
  // neither may be cached.
  expect(client.getQueriesData({ queryKey: threadKeys.thread('').slice(0, 1) })).toEqual([]);
  catchCalls({ id: 't', title: 'Tides', state: 'working' });
  await change(useStartSession, {} as never);
  expect(client.getQueryData(threadKeys.thread('t'))).toMatchObject({ title: 'Tides' });
});
