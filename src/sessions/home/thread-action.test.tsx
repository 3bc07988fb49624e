/*
 * Runs `useThreadAction` against a local hub in two awkward moments: when the answer to a change
 * is lost, and when the list is read while a change is still under way.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';

import { threadsQuery } from '@/core/hub/threads/queries';

import { useThreadAction } from './thread-action';

const { hub, client, wrapper } = testPhone('p-mara');

test('a session whose change was answered with nothing is not brought back', async () => {
  const thread = hub.companies[0]!.threads.find(({ state, pinned_at }) => state === 'idle' && !pinned_at)!;
  // A single fault: `pop` hands it to the first PATCH and gives undefined to later ones, which
  // then go through.
  const lost = [{ lose: 'answer' as const }];
  hub.faults.follow((call) => (call.startsWith('PATCH') ? lost.pop() : undefined));
  const { result } = renderHook(useThreadAction, { wrapper });
  await act(() => result.current.mutateAsync({ id: thread.id, body: { pinned: true }, done: 'Pinned' }));
  expect(thread.pinned_at).toBeDefined();
  hub.faults.clear();
});

test('a list that is read meanwhile does not bring an archived session back', async () => {
  const { id } = hub.companies[0]!.threads.find(({ state }) => state === 'idle')!;
  // With `staleTime` 0 the list is fetched again even if the cache has just been filled.
  const readList = async () =>
    (await client.fetchQuery({ ...threadsQuery(), staleTime: 0 })).map((thread) => thread.id);
  expect(await readList()).toContain(id);

  hub.faults.on('PATCH /threads', { delay: 500 });
  const { result } = renderHook(useThreadAction, { wrapper });
  act(() => result.current.mutate({ id, body: { archived: true }, done: 'Archived' }));
  await waitFor(() => expect(result.current.isPending).toBe(true));
  expect(await readList()).not.toContain(id);
  // Still pending, so it was not the answer to the change that took the session off the list just
  // read.
  expect(result.current.isPending).toBe(true);
  await waitFor(() => expect(result.current.isSuccess).toBe(true));
  expect(await readList()).not.toContain(id);
});
