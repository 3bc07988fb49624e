import { MutationObserver } from '@tanstack/react-query';

import { createQueryClient, startAfresh } from './query-client';
import { queryKeys } from './query-keys';
import { isFromElsewhere, shownPlace } from './shown-place';

test.each([
  ['stays where it is', false],
  ['outlasts a switch', true],
])('the callbacks of a change that %s', async (_name, switches) => {
  const client = createQueryClient();
  const callbacks = { onSuccess: jest.fn(), onError: jest.fn(), onSettled: jest.fn() };
  const error = new Error('Refused');
  const change = new MutationObserver(client, {
    ...callbacks,
    async mutationFn(fails: boolean) {
      if (switches) startAfresh(client);
      if (fails) throw error;
    },
  });
  await change.mutate(false);
  await expect(change.mutate(true)).rejects.toBe(error);
  expect(Object.values(callbacks).map(({ mock }) => mock.calls.length)).toEqual(switches ? [0, 0, 0] : [1, 1, 2]);
  expect(isFromElsewhere(error)).toBe(switches);
});

test('the person and the company are known from their record until the app leaves them', () => {
  const client = createQueryClient();
  client.setQueryData(queryKeys.me, { person_id: 'p-mara', workspace: { id: 'tidewater' } });
  expect(shownPlace()).toEqual({ person: 'p-mara', company: 'tidewater' });
  startAfresh(client);
  expect(shownPlace()).toBeNull();
});
