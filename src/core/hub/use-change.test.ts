/*
 * Sends a change, unmounts its hook before the answer and checks that the cached `meQuery` still
 * becomes stale.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';

import { useSetMyName } from './people/changes';
import { meQuery } from './people/queries';

const { client, hub, wrapper } = testPhone();

test('what follows a change still follows when the screen has gone', async () => {
  await client.fetchQuery(meQuery);
  const { result, unmount } = renderHook(useSetMyName, {
    wrapper,
  });
  // The delay keeps the answer back until `unmount` has run; otherwise the test could pass with
  // the screen still there.
  hub.faults.on('PUT /me/name', { delay: 20 });
  act(() => result.current.mutate('Mara L.'));
  unmount();
  await waitFor(() => expect(client.getQueryState(meQuery.queryKey)?.isInvalidated).toBe(true));
});
