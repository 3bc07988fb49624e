import { act, renderHook, waitFor } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';

import { mailThreadsQuery } from '@/data/mail/queries';
import { toasts } from '@/ui/components/toasts';

import { useThreadActions } from './thread-actions';

const { hub, client, wrapper } = testPhone();
const inbox = async () => {
  const { threads } = await client.fetchQuery({ ...mailThreadsQuery({ view: 'inbox' }), staleTime: 0 });
  return threads.map(({ id }) => id);
};

test('an undo follows the action that it takes back, and says when it failed', async () => {
  const { result } = renderHook(useThreadActions, { wrapper });
  const archive = () => act(() => void result.current('mail-2', 'archive'));
  const undo = () =>
    act(
      () =>
        void toasts()
          .findLast(({ action }) => action)
          ?.action?.onPress(),
    );
  const before = await inbox();

  const delays = [50];
  hub.faults.follow((call) => (call.startsWith('POST') ? { delay: delays.shift() } : undefined));
  archive();
  undo();
  await waitFor(() => expect(client.isMutating()).toBe(0));
  expect(await inbox()).toEqual(before);

  hub.faults.on('POST', { status: 503 });
  undo();
  await waitFor(() => expect(toasts().at(-1)).toMatchObject({ tone: 'danger' }));
  hub.faults.clear();
});
