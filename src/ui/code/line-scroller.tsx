// Lines of code that scroll both ways. They all have one height, so which of them are in sight is a division: opening
// and scrolling cost the same for 200 lines as for 200,000.
import type { ReactElement } from 'react';
import { useRef, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { FONT, SPACE, TYPE } from '@/ui/theme/tokens';

export const LINE_HEIGHT = 20;
export const CHARACTER_WIDTH = 0.6 * TYPE.caption;
/** For a text with `allowFontScaling` off: the lines could not grow with it. */
export const CODE_TEXT = { fontFamily: FONT.mono, fontSize: TYPE.caption, lineHeight: LINE_HEIGHT };

/** Lines come and go in blocks of so many. */
const BLOCK = 10;
const BLOCK_HEIGHT = BLOCK * LINE_HEIGHT;

export interface LineScrollerProps<Row> {
  rows: readonly Row[];
  /** One line, with a key. `at` tells it from the lines beside it. */
  draw: (row: Row, at: number) => ReactElement;
  /** Of the widest line. */
  width: number;
  /** The index of the line that is at the top at first. */
  opensAt?: number;
  testID?: string;
}

export function LineScroller<Row>({ rows, draw, width, opensAt = 0, testID }: LineScrollerProps<Row>) {
  const [topBlock, setTopBlock] = useState(Math.floor(opensAt / BLOCK));
  const inSight = Math.ceil(useWindowDimensions().height / BLOCK_HEIGHT);
  const all = Math.ceil(rows.length / BLOCK);
  // A window's height is ready on either side.
  const first = Math.max(Math.min(topBlock, all - inSight) - inSight, 0);
  const count = Math.min(3 * inSight + 1, all - first);

  const scroller = useRef<ScrollView>(null);
  const opened = useRef(false);
  function open() {
    if (!opened.current) scroller.current?.scrollTo({ y: opensAt * LINE_HEIGHT, animated: false });
    opened.current = true;
  }

  return (
    <ScrollView horizontal bounces={false} overScrollMode="never" testID={testID} contentContainerStyle={styles.wide}>
      <ScrollView
        ref={scroller}
        tabIndex={0}
        style={{ minWidth: width }}
        contentContainerStyle={{ height: rows.length * LINE_HEIGHT + SPACE.xxxl }}
        onContentSizeChange={open}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => setTopBlock(Math.floor(nativeEvent.contentOffset.y / BLOCK_HEIGHT))}
      >
        {Array.from({ length: count }, (_, at) => (
          <Block key={first + at} index={first + at} rows={rows} draw={draw} />
        ))}
      </ScrollView>
    </ScrollView>
  );
}

function Block<Row>({ index, rows, draw }: { index: number } & Pick<LineScrollerProps<Row>, 'rows' | 'draw'>) {
  return (
    <View style={[styles.block, { top: index * BLOCK_HEIGHT }]}>
      {rows.slice(index * BLOCK, (index + 1) * BLOCK).map(draw)}
    </View>
  );
}

const styles = StyleSheet.create({
  wide: { flexGrow: 1 },
  block: { position: 'absolute', left: 0, right: 0 },
});
