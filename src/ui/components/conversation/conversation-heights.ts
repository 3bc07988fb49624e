// How high the rows of a conversation are before they are drawn: as they were when they were last shown, or by a guess.
import type { LegendListRef } from '@legendapp/list/react-native';
import type { RefObject } from 'react';
import { useLayoutEffect, useState } from 'react';

const heights = new WeakMap<object, number>();

/**
 * Remembers the heights of a list's rows when the list closes, and tells them to the next one, with `guess` for other
 * rows. A list that knows the heights draws only what will be in sight. Otherwise it draws what may be, measures that,
 * and draws again.
 */
export function useRowHeights<Row extends { key: string }>(
  list: RefObject<LegendListRef | null>,
  guess: (row: Row) => number | undefined,
) {
  useLayoutEffect(() => {
    const shown = list.current;
    return () => {
      if (!shown) return;
      const { data, sizeAtIndex } = shown.getState();
      data.forEach((row: object, index) => {
        const height = sizeAtIndex(index);
        if (height) heights.set(row, height);
      });
    };
  }, [list]);

  // Each height is told once. The list takes it for one that never changes, but asks again when it has measured the
  // row, and when that has changed.
  const [heightOf] = useState(() => {
    const told = new Set<string>();
    return (row: Row) => {
      if (told.has(row.key)) return undefined;
      told.add(row.key);
      return heights.get(row) ?? guess(row);
    };
  });
  return heightOf;
}
