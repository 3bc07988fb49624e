/*
 * Renders one hook with values that come, change and go, and collects what each render returns.
 */
import { renderHook } from '@testing-library/react-native';

import { useKept } from './use-kept';

test('what has been cleared stays until the next value, and each opening counts', () => {
  const { result, rerender } = renderHook(({ value }: { value: string | null }) => useKept(value), {
    initialProps: { value: null },
  });
  const steps = ['A', 'A', 'B', null, 'B'].map((value) => {
    rerender({ value });
    const { value: kept, opening, open } = result.current;
    return [kept, opening, open];
  });
  // B replaces A while open, so the count stays 1; after null, B counts 2.
  expect(steps).toEqual([
    ['A', 1, true],
    ['A', 1, true],
    ['B', 1, true],
    ['B', 1, false],
    ['B', 2, true],
  ]);
});
