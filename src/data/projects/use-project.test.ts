import { renderHook } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';

import { projectsQuery } from '@/core/hub/projects/queries';

import { useProject } from './use-project';

const { hub, client, wrapper } = testPhone();

test('a project that is in the list has its name while the hub is lost', async () => {
  await client.fetchQuery(projectsQuery);
  hub.faults.on('', { lose: 'request' });
  const { result } = renderHook(() => useProject('harbour'), { wrapper });
  expect(result.current?.name).toBe('Harbour dashboard');
});
