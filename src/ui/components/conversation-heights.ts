// How high the rows of a conversation are before they are drawn: as they were when they were last shown, or by a guess.
import type { LegendListRef } from '@legendapp/list/react-native';
import type { RefObject } from 'react';
import { useLayoutEffect, useState } from 'react';

const heights = new WeakMap<object, number>();

/**
 * Keeps the heights of a list's rows when it goes, and gives what tells them to the next, with `guess` for the rest. A list
 * that knows them draws what will be in sight; else it draws what may be, measures that, and draws again.
 */
export function useRowHeights<Row extends object>(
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

  // Each is told once. The list takes it for a height that never changes, but asks again when it has measured the row.
  const [heightOf] = useState(() => {
    const told = new WeakSet();
    return (row: Row) => {
      if (told.has(row)) return undefined;
      told.add(row);
      return heights.get(row) ?? guess(row);
    };
  });
  return heightOf;
}
