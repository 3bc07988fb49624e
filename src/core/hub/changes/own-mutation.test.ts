import { act, renderHook } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';

import { startAfresh } from '@/core/hub/query-client';
import { currentVisit, shownPlace } from '@/core/hub/shown-place';

import { isFromElsewhere, leaveAfterSending, sendFor, useOwnMutation } from './own-mutation';

const { client, wrapper } = testPhone();

test.each([
  ['stays where it is', false],
  ['outlasts a change of account', true],
])('the callbacks of a change that %s', async (_name, leaves) => {
  const callbacks = { onSuccess: jest.fn(), onError: jest.fn(), onSettled: jest.fn() };
  const error = new Error('Refused');
  const useOutcome = () =>
    useOwnMutation({
      ...callbacks,
      async mutationFn(fails: boolean) {
        if (leaves) startAfresh(client);
        if (fails) throw error;
      },
    });
  const working = renderHook(useOutcome, { wrapper }).result.current;
  await act(() => working.mutateAsync(false));
  const failing = renderHook(useOutcome, { wrapper }).result.current;
  await act(() => expect(failing.mutateAsync(true)).rejects.toBe(error));
  expect(Object.values(callbacks).map(({ mock }) => mock.calls.length)).toEqual(leaves ? [0, 0, 0] : [1, 1, 2]);
  expect(isFromElsewhere(error)).toBe(leaves);
});

test('the company is left after what is on its way, and what is asked for meanwhile stays here', async () => {
  const visit = currentVisit();
  const done: string[] = [];
  let answer = () => {};
  const sent = sendFor(visit, () => new Promise<void>((resolve) => (answer = resolve))).then(() => done.push('sent'));
  await new Promise(setImmediate);
  const left = leaveAfterSending(async () => {
    done.push('left');
    startAfresh(client);
  });
  const late = sendFor(visit, async () => done.push('late')).catch(({ code }) => done.push(code));
  answer();
  await Promise.all([sent, left, late]);
  expect(done).toEqual(['sent', 'left', 'elsewhere']);
  expect(shownPlace()).toBeNull();
});
