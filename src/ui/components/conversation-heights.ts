// How high the rows of a conversation are before they are drawn: as they were when they were last shown, or by a guess.
import type { LegendListRef } from '@legendapp/list/react-native';
import type { RefObject } from 'react';
import { useLayoutEffect, useState } from 'react';
import { Dimensions } from 'react-native';

const heights = new WeakMap<object, number>();

/**
 * Keeps the heights of a list's rows when it goes, and gives what tells them to the next. With that a conversation that is
 * opened again stands at its end at once. Else its list draws what may be in sight, measures that, and draws again.
 */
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

/** How wide a letter of a text is, on the whole. */
const LETTER = 7;
/** A word that does not fit goes to the next line whole. */
const WORD = 5;

/**
 * How many lines a text takes on this phone beside the margins that are given, for the `looks` of its row. Where a few
 * letters decide about one more, a mark says so: with the others such a row would spoil their common height.
 */
export function roughLines(text: string, margins: number) {
  const { width, fontScale } = Dimensions.get('window');
  const room = (width - margins) / (LETTER * fontScale);
  let lines = 0;
  let close = false;
  for (const { length } of text.split('\n')) {
    const last = length % room;
    lines += Math.floor(length / room) + 1;
    close ||= last > room - WORD || (length > room && last < WORD);
  }
  return close ? `${lines}?` : `${lines}`;
}
