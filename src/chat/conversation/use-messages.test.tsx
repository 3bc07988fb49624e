/*
 * Checks what becomes of the cached pages of a conversation over several visits, each of which
 * mounts `useMessages` anew. A visit cut short must not hide missed messages, and closing one of
 * two open copies must not drop the older pages.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';

import { channelsQuery, messagesQuery } from '@/data/chat/queries';

import { useMessages } from './use-messages';

const { hub, client, wrapper } = testPhone();

test('what was missed is there when the conversation opens again, after a visit that ended while it was read', async () => {
  const channel = (await client.fetchQuery(channelsQuery())).find(({ id }) => id === 'c-levels')!;
  const { queryKey } = messagesQuery(channel.id);
  await client.fetchInfiniteQuery(messagesQuery(channel.id));
  const { messages } = hub.companies[0]!;
  // This goes straight into the hub's data, so the pages fetched above lack it.
  messages.push({ ...messages.findLast(({ channel_id }) => channel_id === channel.id)!, id: 'missed' });
  // Marks the cache as stale without reading again, which leaves that to the visits below.
  await client.invalidateQueries({ queryKey, refetchType: 'none' });
  const visit = () => renderHook(() => useMessages(channel, 'p-mara', { current: null }), { wrapper });

  // Late answers make sure that the first visit ends while its read is still running.
  hub.faults.on('GET', { late: 50 });
  const first = visit();
  const older = first.result.current.loadOlder!();
  first.unmount();
  await older;
  const { result } = visit();
  await waitFor(() => expect(result.current.messages!.at(-1)!.id).toBe('missed'));
});

test('somebody who has read back keeps their place while the same conversation opens and closes above it', async () => {
  const channel = (await client.fetchQuery(channelsQuery())).find(({ id }) => id === 'c-general')!;
  const { messages } = hub.companies[0]!;
  const sample = messages.find(({ channel_id }) => channel_id === channel.id)!;
  // Enough messages for a second page, without which `loadOlder` would be missing.
  messages.push(...Array.from({ length: 80 }, (_, at) => ({ ...sample, id: `more-${at}` })));
  const visit = () => renderHook(() => useMessages(channel, 'p-mara', { current: null }), { wrapper });

  const { result } = visit();
  await waitFor(() => expect(result.current.upToDate).toBe(true));
  await act(() => result.current.loadOlder!());
  // The first copy stays mounted, so both of its pages have to outlast this one.
  visit().unmount();
  expect(client.getQueryData(messagesQuery(channel.id).queryKey)!.pages.length).toBe(2);
});
