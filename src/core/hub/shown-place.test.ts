import { createQueryClient, startAfresh } from './query-client';
import { queryKeys } from './query-keys';
import { shownPlace } from './shown-place';

test('the person and the company are known from their record until the app leaves them', () => {
  const client = createQueryClient();
  client.setQueryData(queryKeys.me, { person_id: 'p-mara', workspace: { id: 'tidewater' } });
  expect(shownPlace()).toEqual({ person: 'p-mara', company: 'tidewater' });
  startAfresh(client);
  expect(shownPlace()).toBeNull();
});
