import { useRef, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions } from 'react-native';

import { SPACE } from '@/ui/theme/tokens';

import type { RowsInSightProps } from './rows-in-sight';
import { blockStart, RowsInSight } from './rows-in-sight';
import { SideScroller } from './side-scroller';

export interface LineScrollerProps<Row> extends Omit<RowsInSightProps<Row>, 'top'> {
  /** The width of the widest row. */
  width: number;
  /** The index of the row that is at the top at first. */
  opensAt?: number;
  /** How far from the left edge the first view has to reach. */
  showsUntil?: number;
  testID?: string;
}

/** Rows of code that fill a screen and scroll both ways. */
export function LineScroller<Row>({ width, opensAt = 0, showsUntil = 0, testID, ...rows }: LineScrollerProps<Row>) {
  const [top, setTop] = useState(blockStart(opensAt));
  const window = useWindowDimensions();
  const down = useRef<ScrollView>(null);
  const across = useRef<ScrollView>(null);
  const opened = useRef(false);
  function open() {
    if (opened.current) return;
    opened.current = true;
    down.current?.scrollTo({ y: opensAt * rows.rowHeight, animated: false });
    if (showsUntil > window.width) across.current?.scrollTo({ x: showsUntil - window.width / 2, animated: false });
  }

  return (
    <SideScroller
      ref={across}
      bounces={false}
      overScrollMode="never"
      testID={testID}
      contentContainerStyle={styles.wide}
    >
      <ScrollView
        ref={down}
        tabIndex={0}
        style={{ minWidth: width }}
        contentContainerStyle={styles.end}
        onContentSizeChange={open}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => setTop(blockStart(nativeEvent.contentOffset.y / rows.rowHeight))}
      >
        <RowsInSight {...rows} top={top} />
      </ScrollView>
    </SideScroller>
  );
}

const styles = StyleSheet.create({
  wide: { flexGrow: 1 },
  end: { paddingBottom: SPACE.xxxl },
});
