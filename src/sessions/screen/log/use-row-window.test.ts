import { act, renderHook } from '@testing-library/react-native';

import { useRowWindow } from './use-row-window';

const rowsUpTo = (count: number) => Array.from({ length: count }, (_, at) => ({ key: String(at) }));

test('rows far above are left out only while the reader is at the newest, and all of them come back', () => {
  jest.useFakeTimers();
  const { result, rerender } = renderHook(
    ({ count, atNewest }: { count: number; atNewest: boolean }) => useRowWindow(rowsUpTo(count), atNewest),
    { initialProps: { count: 1000, atNewest: true } },
  );
  const first = () => Number(result.current.shown[0]?.key);
  const opened = first();
  expect(opened).toBeGreaterThan(500);

  rerender({ count: 2000, atNewest: false });
  expect(first()).toBe(opened);
  for (let step = 0; step < 20; step++) act(() => result.current.widen?.());
  expect(result.current).toEqual({ shown: rowsUpTo(2000), widen: undefined });

  rerender({ count: 2000, atNewest: true });
  expect(first()).toBe(0);
  act(() => jest.runAllTimers());
  expect(first()).toBeGreaterThan(1500);
  // A rewind has taken the first of them away.
  rerender({ count: 100, atNewest: true });
  expect(result.current.shown).toHaveLength(100);
  jest.useRealTimers();
});
