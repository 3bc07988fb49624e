/*
 * Starts sessions through `startOnce` on a simulated hub that loses answers or requests, and
 * compares the number of sessions before and after. The body asks for one further model through
 * `also`, so a start that worked adds two sessions.
 */
import { testPhone } from 'local-hub/testing/phone';

import { threadsQuery } from './queries';
import type { StartThreadBody } from './records';
import { startOnce } from './start-once';

const { hub, client } = testPhone('p-mara');
const { threads } = hub.companies[0]!;
const body: StartThreadBody = {
  machine_id: 'm-mara-laptop',
  project_id: 'harbour',
  scope: 'project',
  worktree: true,
  provider: 'claude',
  mode: 'auto',
  text: 'Count the gulls',
  also: [{ provider: 'claude', model: 'haiku' }],
};

const start = (text: string) => startOnce(client, { ...body, text });

let before = 0;
beforeEach(async () => {
  client.clear();
  // Fills the cached list that `startOnce` keeps as `known`; without it no session counts as
  // found, and the next try would post again.
  await client.fetchQuery(threadsQuery());
  before = threads.length;
});
afterEach(() => hub.faults.clear());

test('a start whose answer alone is lost has not failed', async () => {
  hub.faults.on('POST', { lose: 'answer' });
  await expect(start('Count the gulls')).resolves.toMatchObject({ project_id: 'harbour', model: '' });
  expect(threads).toHaveLength(before + 2);
});

test.each(['answer', 'request'] as const)(
  'after the network took the %s, the next try leaves one session for each model',
  async (lose) => {
    hub.faults.on('', { lose });
    // The words differ by case, since the sessions of the case before are still there.
    await expect(start(`Feed them, ${lose}`)).rejects.toMatchObject({ status: 0 });
    hub.faults.clear();
    await start(`Feed them, ${lose}`);
    expect(threads).toHaveLength(before + 2);
    // The same words once more are another session.
    await start(`Feed them, ${lose}`);
    expect(threads).toHaveLength(before + 4);
  },
);
