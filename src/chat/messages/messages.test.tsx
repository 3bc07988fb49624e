/*
 * Tests two things that only show with a provider and a cache around them: how a message body is
 * drawn, and how a reaction is taken back when the hub refuses it. Both use one phone from
 * `testPhone`, whose client holds the cache that the second test fills by hand and reads again
 * after each step.
 */
import { act, render, renderHook, screen } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';

import { testMember, testMessage } from '@/chat/test-message';
import { projectsQuery } from '@/core/hub/projects/queries';
import { messageQuery, messagesQuery, repliesQuery } from '@/data/chat/queries';
import type { ChatMessage } from '@/data/chat/records';

import { MessageBody } from './message-body';
import { useReactTo } from './react-to';

const { hub, client, wrapper } = testPhone();
test('a mention leaves the tables and the code of its message whole, and is no chip within a link', () => {
  client.setQueryData(projectsQuery.queryKey, []);
  // Of the three mentions only the bold one may become a chip: Ben is a member but not in
  // `mention_ids`, and the third is the text of a link. The fence of tildes holds three backticks,
  // which must not end it.
  const body =
    '**@Ada** @Ben [@Ada](https://x.dev)\n\n| a \\| b | c |\n| - | - |\n| `__init__` | last |\n\n~~~\none\n```\ntwo\n~~~';
  const members = [testMember('ada', 'Ada'), testMember('ben', 'Ben')];
  render(<MessageBody message={testMessage({ body, mention_ids: ['ada'] })} members={members} viewerId="me" />, {
    wrapper,
  });

  expect(screen.getAllByTestId(/^token-/).map(({ props }) => props.testID)).toEqual(['token-person-ada']);
  for (const text of ['a | b', '__init__', 'last', 'one\n```\ntwo']) expect(screen.getAllByText(text)).not.toEqual([]);
});

test('a refused reaction takes back only itself', async () => {
  const first = testMessage({
    id: 'm1',
    reactions: [
      { emoji: '👀', user_ids: ['me'] },
      { emoji: '🎉', user_ids: ['ada'] },
    ],
  });
  const list = messagesQuery('c').queryKey;
  const replies = repliesQuery('c', 'root').queryKey;
  const listed = () => client.getQueryData(list)?.pages.flat() ?? [];
  // Replaces the whole list by a single page, as a fresh answer from the hub would.
  const show = (...page: ChatMessage[]) => client.setQueryData(list, { pages: [page], pageParams: [undefined] });
  const emojis = (message?: ChatMessage) => message?.reactions?.map(({ emoji }) => emoji).join('');
  show(first);
  client.setQueryData(replies, [first]);
  hub.faults.on('POST', { status: 503 });
  const { result } = renderHook(() => useReactTo('c', 'me'), { wrapper });

  await act(async () => {
    const refused = result.current(first, '👀', false);
    // Checked before the refusal is awaited: 👀 is already gone from both the list and the replies.
    expect([...listed(), ...(client.getQueryData(replies) ?? [])].map(emojis)).toEqual(['🎉', '🎉']);
    // The list changes while the request is on its way. Putting back a snapshot from before the
    // tap would lose 🚀 and `m2`.
    show({ ...first, reactions: [{ emoji: '🚀', user_ids: ['me'] }] }, testMessage({ id: 'm2' }));
    await refused;
  });

  expect(listed().map(({ id }) => id)).toEqual(['m1', 'm2']);
  // Undoing adds 👀 to what stands there now, hence after 🚀. The replies did not change in between
  // and end as 🎉👀.
  expect(emojis(listed()[0])).toBe('🚀👀');
  expect(emojis(client.getQueryData(replies)?.[0])).toBe('🎉👀');
  // The failure also asks for the message itself, which leaves an entry for it in the cache.
  expect(client.getQueryState(messageQuery('c', 'm1').queryKey)).toBeDefined();
});
