import { act, renderHook } from '@testing-library/react-native';

import { useFollowedValue } from './use-followed-value';
import { useOnce } from './use-once';

test('an action runs once until it has settled, and again after a failure', async () => {
  let fail = (_error: Error) => {};
  const action = jest.fn(() => new Promise((_resolve, reject) => (fail = reject)));
  const { result } = renderHook(() => useOnce(action));
  const [press] = result.current;
  act(() => void [press(), press()]);
  expect([action.mock.calls.length, result.current[1]]).toEqual([1, true]);
  await act(async () => fail(new Error('Refused')));
  expect(result.current[1]).toBe(false);
  act(() => void press());
  expect(action).toHaveBeenCalledTimes(2);
});

test('a field follows its value until it is changed, and again once the value has caught up', () => {
  const { result, rerender } = renderHook(useFollowedValue<string>, { initialProps: 'a' });
  const after = (value: string) => (rerender(value), result.current[0]);
  expect(after('b')).toBe('b');
  act(() => result.current[1]('mine'));
  expect(['c', 'mine', 'd'].map(after)).toEqual(['mine', 'mine', 'd']);
});
