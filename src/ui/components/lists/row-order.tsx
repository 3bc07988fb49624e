// A row takes no taps where another one lay a moment ago: the finger may be on its way to that one.
import type { ComponentProps } from 'react';
import { createContext, useContext, useEffect, useState } from 'react';
import { View } from 'react-native';

import { isStateItem } from '@/ui/components/feedback/query-states';

const REACTION_MS = 300;

interface Shown {
  rows: readonly { key: string; kind: string }[];
  /** How often something above the rows has moved them all. */
  moved: number;
}

const NOTHING: Shown = { rows: [], moved: 0 };

/** What stood in the list a moment ago, and what stands there now. */
export const RowOrderContext = createContext({ before: NOTHING, now: NOTHING });

export function RowCell({ index, style, ...cell }: ComponentProps<typeof View> & { index: number }) {
  const { before, now } = useContext(RowOrderContext);
  const was = before.rows[index];
  const still = before.moved === now.moved && (!was || isStateItem(was) || was.key === now.rows[index]?.key);
  // Android has no view for a cell that only takes taps. Without `collapsable`, all that is in the cell would leave the
  // window for a moment, and lose the focus, whenever that changes.
  return <View {...cell} collapsable={false} style={[style, { pointerEvents: still ? 'auto' : 'none' }]} />;
}

/**
 * A `RowList` holds the first row in sight in its place. It would follow one that goes to another place, so that row, whose
 * neighbours are both new, gets another key.
 */
export function useRowOrder(rows: Shown['rows']) {
  const [last, setLast] = useState({ rows, moves: new Map<string, number>(), moved: 0 });
  if (last.rows.length !== rows.length || last.rows.some(({ key }, place) => key !== rows[place]?.key)) {
    const places = new Map(last.rows.map(({ key }, place) => [key, place]));
    const moves = new Map(last.moves);
    rows.forEach(({ key }, at) => {
      const place = places.get(key);
      const isNew = (by: number) => place !== undefined && last.rows[place + by]?.key !== rows[at + by]?.key;
      if (isNew(-1) && isNew(1)) moves.set(key, (moves.get(key) ?? 0) + 1);
    });
    setLast({ ...last, rows, moves });
  }
  const [before, setBefore] = useState<Shown>(last);
  // Each order has its own timer, never cleared: else rows that lie still again take no taps while others keep changing.
  useEffect(() => void setTimeout(setBefore, REACTION_MS, last), [last]);
  return {
    order: { before, now: last },
    keyOf: ({ key }: { key: string }) => `${key} ${last.moves.get(key) ?? 0}`,
    /** Call it when what stands above the rows has grown or shrunk. */
    rowsMoved: () => setLast((now) => ({ ...now, moved: now.moved + 1 })),
  };
}
