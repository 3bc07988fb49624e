import { MutationObserver } from '@tanstack/react-query';

import { createQueryClient, startAfresh } from './query-client';
import { queryKeys } from './query-keys';
import { isFromElsewhere, LEADS_ELSEWHERE, shownPlace } from './shown-place';

test.each([
  ['stays where it is', false, undefined, true],
  ['outlasts a switch', true, undefined, false],
  ['is the switch', true, LEADS_ELSEWHERE, true],
])('the callbacks of a change that %s', async (_name, switches, meta, heard) => {
  const client = createQueryClient();
  const callbacks = { onSuccess: jest.fn(), onError: jest.fn(), onSettled: jest.fn() };
  const error = new Error('Refused');
  const change = new MutationObserver(client, {
    ...callbacks,
    meta,
    async mutationFn(fails: boolean) {
      if (switches) startAfresh(client);
      if (fails) throw error;
    },
  });
  await change.mutate(false);
  await expect(change.mutate(true)).rejects.toBe(error);
  expect(Object.values(callbacks).map(({ mock }) => mock.calls.length)).toEqual(heard ? [1, 1, 2] : [0, 0, 0]);
  expect(isFromElsewhere(error)).toBe(!heard);
});

test('the person and the company are known from their record until the app leaves them', () => {
  const client = createQueryClient();
  client.setQueryData(queryKeys.me, { person_id: 'p-mara', workspace: { id: 'tidewater' } });
  expect(shownPlace()).toEqual({ person: 'p-mara', company: 'tidewater' });
  startAfresh(client);
  expect(shownPlace()).toBeNull();
});
