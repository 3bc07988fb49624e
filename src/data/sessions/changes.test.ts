/*
 * Runs the session changes and queries against a local test hub and checks both their answers and
 * the requests they cause. Most tests look at the calls that `change` recorded; others catch the
 * calls with a fixed answer, or read the query cache directly. The phone, its client and the diff
 * put on show at the start are shared by all tests, so what one test leaves behind is there for
 * the next.
 */
import { QueryObserver } from '@tanstack/react-query';
import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';
import { catchCalls, staleKeys } from 'local-hub/testing/caught-calls';

import { threadDiffQuery, threadKeys } from '@/core/hub/threads/queries';

import { useSyncThread, useWriteCommitMessage } from './changes';
import {
  useContinueSideChat,
  useDeleteSideChat,
  useSendSideChat,
  useStartSideChat,
  useStopSideChat,
} from './web-page/changes';
import { changeTotals } from './change-totals';
import { sideChatsKey, threadGraphQuery } from './queries';
import { sideChatsQuery } from './web-page/queries';
import type { SideChat } from './web-page/records';

const phone = testPhone();
const { client } = phone;
const { show, change } = testScreen(phone);

const ID = 't-tidewater-14';
const PATH = `/threads/${ID}`;

// With the diff on show, a refresh of the working copy has something to read again. That is the
// GET of the diff at the end of the call lists below.
beforeAll(() => show(threadDiffQuery(ID, 'branch')));

// The two runs depend on their order. The first pulls 2 commits and pushes; after that nothing is
// ahead, so the second asks for no push.
test('a session is brought up to date with origin, and origin with it', async () => {
  const first = await change(() => useSyncThread(ID), undefined);
  expect(first).toMatchObject({ answer: { pulled: 2, pushed: true } });
  expect(first.asked).toEqual([`POST ${PATH}/pull`, `POST ${PATH}/push`, `GET ${PATH}/diff`]);
  const second = await change(() => useSyncThread(ID), undefined);
  expect(second).toMatchObject({ answer: { pulled: 0, pushed: false } });
  expect(second.asked).toEqual([`POST ${PATH}/pull`, `GET ${PATH}/diff`]);
});

test('a refused sync reads the working copy as well', async () => {
  // The refusal meets the pull, so `run` throws before it gets to the push. The refresh happens
  // all the same.
  const { error, asked } = await change(() => useSyncThread(ID), undefined, { status: 409 });
  expect(error).toMatchObject({ status: 409 });
  expect(asked).toEqual([`POST ${PATH}/pull`, `GET ${PATH}/diff`]);
});

test('the hub drafts the message of a commit', async () => {
  const { answer, asked } = await change(() => useWriteCommitMessage(ID), undefined);
  expect(answer).toMatch(/^Change \w+\.c/);
  // Drafting changes nothing in the working copy, so no GET of the diff follows.
  expect(asked).toEqual([`POST ${PATH}/commit-message`]);
});

test('the files that an agent touched, and their imports', async () => {
  const { files = [], edges = [] } = await client.fetchQuery(threadGraphQuery(ID));
  expect(files).toContainEqual(expect.objectContaining({ path: 'src/store/ring.c', reads: 1, edits: 1, lang: 'C' }));
  expect(edges).toContainEqual({ repo: 'gauge-firmware', from: 'src/clock.c', to: 'src/modem/attach.c' });
});

test('what a diff changes in all', async () => {
  const { diff, files } = await client.fetchQuery(threadDiffQuery(ID, 'branch'));
  // A section without added or removed lines: it has to raise the number of files by one and leave
  // the line totals alone.
  const binary = 'diff --git a/p.png b/p.png\nBinary files a/p.png and b/p.png differ\n';
  const totals = changeTotals(diff);
  expect(totals).toMatchObject({ files: files.length });
  // The product is above zero only if both counts are, so one check covers added and removed
  // lines.
  expect(totals.added * totals.removed).toBeGreaterThan(0);
  expect(changeTotals(diff + binary)).toEqual({ ...totals, files: files.length + 1 });
  expect(changeTotals('')).toEqual({ added: 0, removed: 0, files: 0 });
});

test('a named repository goes along with both halves of a sync', async () => {
  // One fixed answer serves all three calls. `ahead: 3` is what makes the sync go on to its push.
  const sent = catchCalls({ commits: 1, remote: { ahead: 3 } });
  await change(() => useSyncThread('t', 'web'), undefined);
  await change(() => useWriteCommitMessage('t', 'web'), undefined);
  expect(sent.map(({ request }) => request)).toEqual([
    'POST /threads/t/pull?repo=web',
    'POST /threads/t/push?repo=web',
    'POST /threads/t/commit-message?repo=web',
  ]);
});

// What no screen does yet.
const chats: SideChat[] = [
  { id: 'a', state: 'idle' },
  { id: 'b', state: 'working' },
];

// Each row holds the request, its body, the change to run, the ids left in the list in their
// order, and the number of stale keys. In the first row the answer has the id "b", which is in the
// list already: "ba" shows that it moves to the front and is not doubled.
test.each([
  ['POST /threads/t/side-chats', { text: 'Hm?' }, () => change(() => useStartSideChat('t'), { text: 'Hm?' }), 'ba', 0],
  [
    'POST /threads/t/side-chats/b/messages',
    { text: 'Hm?' },
    () => change(() => useSendSideChat('t'), { sideId: 'b', text: 'Hm?' }),
    'ab',
    1,
  ],
  ['POST /threads/t/side-chats/b/stop', undefined, () => change(() => useStopSideChat('t'), 'b'), 'ab', 0],
  ['POST /threads/t/side-chats/b/continue', undefined, () => change(() => useContinueSideChat('t'), 'b'), 'ab', 0],
  ['DELETE /threads/t/side-chats/b', undefined, () => change(() => useDeleteSideChat('t'), 'b'), 'a', 0],
])('%s with %j', async (request, body, make, left, stale) => {
  client.setQueryData(sideChatsKey('t'), chats);
  // Gives chat "b" a log in the cache, to see whether it goes away together with the chat.
  client.setQueryData(threadKeys.log('b'), {});
  const sent = catchCalls({ id: 'b', state: 'idle' });
  await make();
  expect(sent).toEqual([{ request, body }]);
  expect(
    client
      .getQueryData<SideChat[]>(sideChatsKey('t'))
      ?.map(({ id }) => id)
      .join(''),
  ).toBe(left);
  // The log stays as long as "b" is in the list, so only the deletion may remove it.
  expect(client.getQueryData(threadKeys.log('b')) !== undefined).toBe(left.includes('b'));
  // Only sending a message leaves something stale; the other changes expect no stale key.
  expect(staleKeys(client)).toHaveLength(stale);
});

test('side chats are read again while one of them works', () => {
  // Calls the query's own interval function on the cached data, so the test does not have to wait
  // for a timer.
  const interval = (data: SideChat[] | undefined) => {
    client.setQueryData(sideChatsKey('t'), data);
    const observer = new QueryObserver(client, sideChatsQuery('t'));
    const { refetchInterval } = observer.options;
    return typeof refetchInterval === 'function' && refetchInterval(observer.getCurrentQuery());
  };
  // Chat "b" is working, which gives 2000 milliseconds. An empty list gives false, which means no
  // polling.
  expect([interval(chats), interval([])]).toEqual([2000, false]);
});
