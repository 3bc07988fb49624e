import { act, renderHook, waitFor } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';

import { useSetMyName } from '@/core/hub/people/manage/changes';
import { useUpdateProject } from '@/core/hub/projects/manage/changes';
import { projectQuery } from '@/core/hub/projects/queries';
import { meQuery } from '@/core/hub/people/queries';
import { useSendThreadMessage } from '@/core/hub/threads/changes';

const { client, hub, wrapper } = testPhone();

test('what follows a change still follows when the screen has gone', async () => {
  await client.fetchQuery(meQuery);
  const { result, unmount } = renderHook(useSetMyName, {
    wrapper,
  });
  hub.faults.on('PUT /me/name', { delay: 20 });
  act(() => result.current.mutate('Mara L.'));
  unmount();
  await waitFor(() => expect(client.getQueryState(meQuery.queryKey)?.isInvalidated).toBe(true));
});

test.each([undefined, {}])(
  'a change that is answered with %j is done, and the screen keeps what it shows',
  async (answer) => {
    const project = await client.fetchQuery(projectQuery('harbour'));
    hub.faults.on('PATCH', { garble: () => answer });
    const { result, unmount } = renderHook(useUpdateProject, { wrapper });
    await act(() => result.current.mutateAsync({ id: 'harbour', changes: { name: 'Quay' } }));
    expect(client.getQueryData(projectQuery('harbour').queryKey)).toEqual(project);
    expect(await client.fetchQuery({ ...projectQuery('harbour'), staleTime: 0 })).toMatchObject({ name: 'Quay' });
    hub.faults.clear();
    unmount();
  },
);

test('the last of two changes wins, also when the answer to the first one is lost', async () => {
  const faults = [{ lose: 'answer' } as const];
  hub.faults.follow(() => faults.shift());
  const { result, unmount } = renderHook(useSetMyName, { wrapper });
  await act(() => Promise.all(['Mara L.', 'Mara Lind'].map((name) => result.current.mutateAsync(name))));
  expect(await client.fetchQuery({ ...meQuery, staleTime: 0 })).toMatchObject({ user: { name: 'Mara Lind' } });
  unmount();
});

test('a try that waited for an earlier one fails no longer once that has turned out to have arrived', async () => {
  const { result, unmount } = renderHook(() => useSendThreadMessage('t-tidewater-13'), { wrapper });
  const press = () => act(() => result.current.mutateAsync({ text: 'Go on' }).catch(() => {}));
  let away = false;
  hub.faults.follow((call) => {
    if (away) return { lose: 'request' };
    away = call.startsWith('POST');
    return away ? { lose: 'answer' } : undefined;
  });
  await press();
  await press();
  expect(result.current.error).not.toBeNull();
  hub.faults.clear();
  await act(() => client.fetchQuery({ ...meQuery, staleTime: 0 }));
  await waitFor(() => expect(result.current.error).toBeNull());
  unmount();
});
