// A box whose words have arrived, while the answer, or the look for what became of them, hangs.
import type { QueryKey } from '@tanstack/react-query';
import { InfiniteQueryObserver, QueryObserver } from '@tanstack/react-query';
import { act, renderHook } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';

import { meQuery } from '@/core/hub/people/queries';
import { useSendThreadMessage } from '@/core/hub/threads/changes';
import { threadLogQuery } from '@/core/hub/threads/log';
import { useCreateMessage } from '@/data/chat/changes';
import { messagesQuery, repliesQuery } from '@/data/chat/queries';
import { useCreateComment } from '@/data/issues/changes';
import { commentsQuery } from '@/data/issues/queries';
import { useActOnPull } from '@/data/pulls/github/changes';
import { pullActionsQuery } from '@/data/pulls/github/queries';

import { draftOf, fillDraft } from './drafts';
import { sendDraft } from './send-draft';

const { client, hub, wrapper } = testPhone();
const SESSION = 't-tidewater-13';
const PULL = 'pull-harbour-web-231';
const ROOT = hub.companies[0]!.messages.find((one) => one.channel_id === 'c-harbour')!.id;

const BOXES: [
  string,
  () => { mutateAsync: (words: any) => Promise<unknown> },
  (text: string) => unknown,
  { queryKey: QueryKey },
][] = [
  ['comment', () => useCreateComment('issue-harb-16'), (text) => text, commentsQuery('issue-harb-16')],
  ['chat message', () => useCreateMessage('c-harbour'), (body) => ({ body }), messagesQuery('c-harbour')],
  [
    'reply',
    () => useCreateMessage('c-harbour'),
    (body) => ({ body, thread_root_id: ROOT }),
    repliesQuery('c-harbour', ROOT),
  ],
  ['message to a session', () => useSendThreadMessage(SESSION), (text) => ({ text }), threadLogQuery(client, SESSION)],
  [
    'review',
    () => useActOnPull(PULL),
    (body) => ({ action: 'review', event: 'comment', body }),
    pullActionsQuery(PULL),
  ],
];

beforeAll(async () => {
  await client.fetchQuery(meQuery);
  jest.useFakeTimers();
});
afterEach(() => hub.faults.clear());

const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
const HANGS = { delay: 600_000 };

test.each(BOXES)(
  'the box of a %s is empty as soon as a read shows that the words are there',
  async (name, use, words, list) => {
    const observer =
      'initialPageParam' in list
        ? new InfiniteQueryObserver(client, list as never)
        : new QueryObserver(client, list as never);
    const stop = observer.subscribe(() => {});
    await pass(1000);
    const { result, unmount } = renderHook(use, { wrapper });

    // The answer is lost at once, or never comes.
    for (const answer of [{ lose: 'answer' } as const, { late: 600_000 }]) {
      // GitHub takes its time, and a review says nothing of its own.
      if (name === 'review' && answer.late) continue;
      hub.faults.follow((call) => (call.startsWith('POST') ? answer : HANGS));
      fillDraft(name, `Tide ${Object.keys(answer)}`);
      const ended = jest.fn();
      void sendDraft(name, ({ text }) => result.current.mutateAsync(words(text))).then(ended);
      await pass(3000);
      expect(ended).not.toHaveBeenCalled();

      hub.faults.clear();
      void client.invalidateQueries(list);
      await pass(100);
      expect(draftOf(name).text).toBe('');
      expect(ended).toHaveBeenCalledWith('sent');
    }
    unmount();
    stop();
  },
);

test('a comment that the hub has taken leaves its box for the page, though nothing can be read', async () => {
  const list = commentsQuery('issue-harb-15');
  void client.fetchQuery(list);
  await pass(100);
  const { result, unmount } = renderHook(() => useCreateComment('issue-harb-15'), { wrapper });
  hub.faults.on('GET', HANGS);
  fillDraft('box', 'High tide');
  void sendDraft('box', ({ text }) => result.current.mutateAsync(text));
  await pass(100);
  expect(draftOf('box').text).toBe('');
  expect(client.getQueryData(list.queryKey)?.at(-1)).toMatchObject({ body: 'High tide' });
  unmount();
});
