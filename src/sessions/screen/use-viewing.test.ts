import { renderHook, waitFor } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';

import { onUnheardFailure } from '@/core/hub/changes/unheard-failures';
import { threadsQuery } from '@/core/hub/threads/queries';

import { useViewing } from './use-viewing';

const { client, hub, wrapper } = testPhone();

test('whoever has left a session hears nothing when it could not be marked as read', async () => {
  const told = jest.fn();
  onUnheardFailure(told);
  const thread = (await client.fetchQuery(threadsQuery())).find(({ unread }) => unread)!;
  hub.faults.on('PATCH', { delay: 20, status: 409 });
  renderHook(() => useViewing(thread.id, thread), { wrapper }).unmount();
  await waitFor(() => expect(client.getMutationCache().getAll()[0]?.state.status).toBe('error'));
  expect(told).not.toHaveBeenCalled();
});
