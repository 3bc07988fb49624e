import { act, renderHook, waitFor } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';

import type { Project } from '@/core/hub/projects/records';

import { placesOf, totalUnread, useChatPlaces } from './channel-places';
import { channelsQuery } from './queries';
import type { Channel } from './records';

const { client, hub, wrapper } = testPhone('p-sade');
const options = {
  wrapper,
};

afterEach(() => {
  hub.faults.clear();
  client.clear();
});

test('the company’s conversations and those of the projects that are open to the person', async () => {
  const asked: string[] = [];
  hub.faults.follow((call) => void asked.push(call));
  const { result } = renderHook(useChatPlaces, options);
  expect(result.current).toMatchObject({ loaded: false, error: null });
  await waitFor(() => expect(result.current.loaded).toBe(true));
  const { places } = result.current;
  expect([...places.keys()]).toEqual(expect.arrayContaining(['c-general', 'c-harbour', 'c-sade']));
  expect(places.get('c-harbour')?.project).toMatchObject({ key: 'HARB' });
  expect(places.get('c-general')?.project).toBeUndefined();
  // Closed projects are listed too.
  const open = (await client.fetchQuery({ queryKey: ['projects'] })) as Project[];
  expect(asked.filter((call) => call === 'GET /channels')).toHaveLength(
    1 + open.filter((one) => one.visibility).length,
  );

  asked.length = 0;
  await act(() => result.current.refetch());
  expect(asked.filter((call) => call === 'GET /projects')).toHaveLength(1);
});

test('one list that fails leaves the others on show', async () => {
  let first = true;
  hub.faults.follow((call) => {
    if (call !== 'GET /channels' || !first) return undefined;
    first = false;
    return { status: 403 };
  });
  const { result } = renderHook(useChatPlaces, options);
  await waitFor(() => expect(result.current.error).toMatchObject({ status: 403 }));
  await waitFor(() => expect(result.current.places.size).toBeGreaterThan(0));
  expect(result.current.loaded).toBe(false);
});

test('whoever only wants the places hears of nothing else', async () => {
  const draws: number[] = [];
  const { result } = renderHook(() => {
    const { places } = useChatPlaces();
    draws.push(totalUnread(places.values()));
    return places;
  }, options);
  await waitFor(() => expect(result.current.get('c-harbour')).toBeDefined());
  await act(() => client.refetchQueries({ queryKey: ['channels'] }));
  const before = draws.length;
  const places = result.current;
  await act(() => client.refetchQueries({ queryKey: ['channels'] }));
  expect(draws).toHaveLength(before);
  expect(result.current).toBe(places);
  client.setQueryData(channelsQuery().queryKey, (list) => list?.map((one) => ({ ...one, unread: 70 })));
  await waitFor(() => expect(draws.at(-1)).toBeGreaterThan(draws[before - 1]!));
});

test('a conversation of both the company’s list and a project’s counts once, as the project’s', () => {
  const channel = (id: string, unread: number) => ({ id, unread }) as Channel;
  const project = { id: 'harbour' } as Project;
  const places = placesOf(
    [project],
    [
      [channel('a', 1), channel('b', 2)],
      [channel('a', 1), channel('c', 4)],
    ],
  );
  expect([...places].map(([id, place]) => [id, place.project?.id])).toEqual([
    ['a', 'harbour'],
    ['b', undefined],
    ['c', 'harbour'],
  ]);
  expect(totalUnread(places.values())).toBe(7);
});
