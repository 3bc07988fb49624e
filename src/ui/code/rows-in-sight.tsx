// Draws only the rows of code that are in sight. As all have one height, a division tells which these are, and 200,000
// rows cost no more than 200.
import type { ReactElement } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

/** How many rows come and go together. */
const BLOCK = 10;

export interface RowsInSightProps<Row> {
  rows: readonly Row[];
  /** One row, with a key. `at` tells it from the rows beside it. */
  draw: (row: Row, at: number) => ReactElement;
  rowHeight: number;
  /** The index of the row at the upper edge of the scroller. Rows up to a window's height away are drawn as well. */
  top: number;
}

/** The rows scroll with whatever surrounds them, and take the room of all rows. */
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

/** The first row of the block in which a row lies. */
export const blockStart = (row: number) => Math.floor(row / BLOCK) * BLOCK;

function Block<Row>({ index, rows, draw, rowHeight }: { index: number } & Omit<RowsInSightProps<Row>, 'top'>) {
  return (
    <View style={[styles.block, { top: index * BLOCK * rowHeight }]}>
      {rows.slice(index * BLOCK, (index + 1) * BLOCK).map(draw)}
    </View>
  );
}

const styles = StyleSheet.create({ block: { position: 'absolute', left: 0, right: 0 } });
