/*
 * Counts the requests that `useLastTimes` makes to a local hub: one per conversation at first,
 * then only for a record that is a new object, and for the whole list on a pull.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';

import { useLastTimes } from './last-times';
import { channelsQuery } from './queries';
import type { Channel } from './records';

const { hub, client, wrapper } = testPhone();

test('each conversation is asked for once, and again only when its record has changed or the list is pulled', async () => {
  const asked: string[] = [];
  hub.faults.follow((call) => void (/messages$/.test(call) && asked.push(call)));
  const channels = await client.fetchQuery(channelsQuery());
  const { result, rerender } = renderHook((now: Channel[]) => useLastTimes(now, true), {
    wrapper,
    initialProps: channels,
  });
  await waitFor(() => expect(result.current.read).toBe(true));
  expect(asked.sort()).toEqual(channels.map(({ id }) => `GET /channels/${id}/messages`).sort());
  expect(result.current.times).toHaveProperty('c-general');

  // As after a lost socket, with one message more.
  asked.length = 0;
  await act(() => client.invalidateQueries());
  const [first, ...others] = channels;
  // Only the first record is a new object, so the others still count as read although their
  // queries were invalidated.
  rerender([{ ...first!, unread: 9 }, ...others]);
  await waitFor(() => expect(asked).toEqual([`GET /channels/${first!.id}/messages`]));

  await act(() => result.current.refetch());
  // `asked` was not emptied, so the request for the changed record counts towards this total.
  expect(asked).toHaveLength(channels.length);
});
