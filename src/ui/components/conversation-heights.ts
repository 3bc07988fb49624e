// How high the rows of conversations were when they were last shown. With that a conversation that is opened again stands
// at its end at once. Else its list draws what may be in sight, measures that, and draws again.
import type { LegendListRef } from '@legendapp/list/react-native';
import type { RefObject } from 'react';
import { useLayoutEffect, useState } from 'react';

const heights = new WeakMap<object, number>();

/** Keeps the heights of a list's rows when it goes, and gives what tells them to the next. */
export function useRowHeights(list: RefObject<LegendListRef | null>) {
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
    return (row: object) => {
      if (told.has(row)) return undefined;
      told.add(row);
      return heights.get(row);
    };
  });
  return heightOf;
}
