import { act, renderHook } from '@testing-library/react-native';

import { useDebounced } from './use-debounced';

test('it follows once the value has stood still', () => {
  jest.useFakeTimers();
  const { result, rerender } = renderHook(({ text }: { text: string }) => useDebounced(text, 300), {
    initialProps: { text: '' },
  });
  for (const text of ['b', 'bu', 'bug']) {
    rerender({ text });
    act(() => jest.advanceTimersByTime(200));
    expect(result.current).toBe('');
  }
  act(() => jest.advanceTimersByTime(100));
  expect(result.current).toBe('bug');
});
