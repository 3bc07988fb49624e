// Rows of code all have one height, so which of them are in sight is a division: drawing and scrolling cost the same for
// 200 rows as for 200,000.
import type { ReactElement } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

/** Rows come and go in blocks of so many. */
const BLOCK = 10;

export interface RowsInSightProps<Row> {
  rows: readonly Row[];
  /** One row, with a key. `at` tells it from the rows beside it. */
  draw: (row: Row, at: number) => ReactElement;
  rowHeight: number;
  /** The index of the row at the upper edge of what scrolls them. Those up to a window's height away are ready. */
  top: number;
}

/** They scroll with whatever is around them, and take the room of all rows. */
export function RowsInSight<Row>({ rows, draw, rowHeight, top }: RowsInSightProps<Row>) {
  const inSight = Math.ceil(useWindowDimensions().height / (BLOCK * rowHeight));
  const all = Math.ceil(rows.length / BLOCK);
  const first = Math.max(Math.min(Math.floor(top / BLOCK), all - inSight) - inSight, 0);
  const count = Math.min(3 * inSight + 1, all - first);
  return (
    <View style={{ height: rows.length * rowHeight }}>
      {Array.from({ length: count }, (_, at) => (
        <Block key={first + at} index={first + at} rows={rows} draw={draw} rowHeight={rowHeight} />
      ))}
    </View>
  );
}

/** The row at which the next block begins to matter. */
export const blockStart = (row: number) => Math.floor(row / BLOCK) * BLOCK;

function Block<Row>({ index, rows, draw, rowHeight }: { index: number } & Omit<RowsInSightProps<Row>, 'top'>) {
  return (
    <View style={[styles.block, { top: index * BLOCK * rowHeight }]}>
      {rows.slice(index * BLOCK, (index + 1) * BLOCK).map(draw)}
    </View>
  );
}

const styles = StyleSheet.create({ block: { position: 'absolute', left: 0, right: 0 } });
