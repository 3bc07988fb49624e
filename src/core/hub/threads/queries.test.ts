/*
 * Fetches lists, computers, changes and files from a test hub and compares the answers with the
 * hub's own data. One test lets two reads of a session overlap, to see that the slower one does
 * not bring an old state into the list. `wakeInterval` is tried by itself, with a fixed time and
 * no request.
 */
import { testPhone } from 'local-hub/testing/phone';

import type { Thread } from '@/core/session/thread';

import {
  archivedThreadsQuery,
  listedThread,
  machinesQuery,
  threadDiffQuery,
  threadFilesQuery,
  threadKeys,
  threadQuery,
  threadsQuery,
  wakeInterval,
} from './queries';

const { hub, client } = testPhone('p-mara');

test('the lists hold the sessions of the company, of a project and of the archive', async () => {
  const states = (threads: Thread[]) => new Set(threads.map(({ state }) => state));
  const all = await client.fetchQuery(threadsQuery());
  const ofProject = await client.fetchQuery(threadsQuery('gauge'));
  // `archived` is absent here and is the only state in the archive, so the two lists do not
  // overlap.
  expect(states(all)).toEqual(new Set(['waiting', 'working', 'starting', 'failed', 'idle', 'offline']));
  expect(ofProject).toEqual(all.filter(({ project_id }) => project_id === 'gauge'));
  expect(states(await client.fetchQuery(archivedThreadsQuery))).toEqual(new Set(['archived']));
});

test('a read of a session that was given up changes no list when its answer comes at last', async () => {
  const thread = hub.companies[0]!.threads.find(({ state }) => state === 'idle')!;
  const readAnew = () => client.refetchQueries({ queryKey: threadKeys.thread(thread.id) });
  await client.fetchQuery(threadQuery(thread.id));
  thread.state = 'working';
  hub.faults.on(`GET /threads/${thread.id}`, { late: 100 });
  void readAnew();
  // Gives the first read time to reach the hub while the session is still `working`.
  await new Promise((resolve) => setTimeout(resolve, 20));
  thread.state = 'idle';
  hub.faults.clear();
  // The second read cancels the first one, which is still under way. `staleTime: 0` has the list
  // read even if the cache already holds it.
  await Promise.all([readAnew(), client.fetchQuery({ ...threadsQuery(), staleTime: 0 })]);
  // Outlasts the 100 ms by which the first answer is late. Had that answer been written, the list
  // would say `working`.
  await new Promise((resolve) => setTimeout(resolve, 150));
  expect(listedThread(client, thread.id)?.state).toBe('idle');
});

// A snooze that ends after 59 seconds gives a wait of 60, so the list is read when the snooze is
// over. The upper bound matters because `setTimeout` keeps its delay as a signed 32-bit number,
// and a longer one would fire almost at once.
test.each([
  [59_000, 60_000],
  // Longer than a timer can be.
  [2 ** 31, 2 ** 31 - 1],
])('a list with a snooze of %d ms is read again after %d ms', (snooze, wait) => {
  const now = Date.UTC(2026, 0, 1);
  const thread = { snoozed_until: new Date(now + snooze).toISOString() } as Thread;
  expect(wakeInterval([thread], now)).toBe(wait);
});

test('other people’s computers carry their owner’s name', async () => {
  const machines = await client.fetchQuery(machinesQuery);
  const owners = machines.map(({ mine, company_owned, owner_name }) => [mine, company_owned, owner_name]);
  // Only a computer that belongs to another person has an owner's name. One's own and the
  // company's give undefined.
  expect(owners).toEqual(
    expect.arrayContaining([
      [true, false, undefined],
      [false, false, 'Jonas Okafor'],
      [false, true, undefined],
    ]),
  );
});

test('the changes and files of a repository, which needs no name when it is the only one', async () => {
  const { id, repos } = hub.companies[0]!.threads.find(
    (thread) => thread.repos.length === 2 && thread.state === 'idle',
  )!;
  // Leaving the repository out and passing an empty name must give one key, or the same changes
  // would be cached twice.
  expect(threadKeys.diff(id, 'branch')).toEqual(threadKeys.diff(id, 'branch', ''));
  const { diff, files } = await client.fetchQuery(threadDiffQuery(id, 'branch', repos[0]!.name));
  expect(diff).toContain(`+++ b/${files[0]!.path}`);
  expect(await client.fetchQuery(threadFilesQuery(id, files[0]!.path, repos[0]!.name))).toMatchObject({
    binary: false,
  });
  // The empty path stands for the top folder, whose answer has entries in place of a file's
  // content.
  expect(await client.fetchQuery(threadFilesQuery(id, ''))).toMatchObject({
    entries: expect.arrayContaining([{ name: 'src', dir: true, size: 0 }]),
  });
  await expect(client.fetchQuery(threadFilesQuery(id, 'nowhere'))).rejects.toMatchObject({ status: 404 });
});
