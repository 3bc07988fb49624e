/*
 * Fake timers drive the hook, so its 200 ms delay passes without real waiting.
 */
import { act, renderHook } from '@testing-library/react-native';

import { useDebounced } from './use-debounced';

test('a value follows once it has been still for the delay', () => {
  jest.useFakeTimers();
  const { result, rerender } = renderHook(({ text }: { text: string }) => useDebounced(text, 200), {
    initialProps: { text: 'a' },
  });
  const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));
  expect(result.current).toBe('a');
  rerender({ text: 'ab' });
  pass(199);
  rerender({ text: 'abc' });
  pass(199);
  // 398 ms have gone by, but "abc" restarted the delay, so only 199 count.
  expect(result.current).toBe('a');
  pass(1);
  expect(result.current).toBe('abc');
});
