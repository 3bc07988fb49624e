import type { ReactElement } from 'react';
import { useRef } from 'react';
import type { FlatListProps, LayoutChangeEvent } from 'react-native';
import { FlatList, StyleSheet, View } from 'react-native';

import { RowCell, RowOrderContext, useRowOrder } from '@/ui/components/lists/row-order';

import { useSheetEdge } from './sheet-edge';

interface SheetListProps<Item> extends Omit<FlatListProps<Item>, 'keyExtractor' | 'ListHeaderComponent'> {
  keyOf: (item: Item) => string;
  header?: ReactElement;
}

/**
 * A long list in a sheet that has `scroll` off. It is no `RowList`, which fills its parent, while a sheet is only as high
 * as what it holds.
 */
export function SheetList<Item>({ data, keyOf, header, contentContainerStyle, ...list }: SheetListProps<Item>) {
  const { frame, scroller, room, fade } = useSheetEdge();
  const { order, rowsMoved } = useRowOrder(Array.from(data ?? [], (item) => ({ kind: 'row', key: keyOf(item) })));
  const above = useRef(0);
  function headerChanged({ nativeEvent }: LayoutChangeEvent) {
    if (above.current > 0) rowsMoved();
    above.current = nativeEvent.layout.height;
  }
  return (
    <View style={frame}>
      <RowOrderContext value={order}>
        <FlatList
          {...scroller}
          data={data}
          keyExtractor={keyOf}
          ListHeaderComponent={header && <View onLayout={headerChanged}>{header}</View>}
          CellRendererComponent={RowCell}
          keyboardShouldPersistTaps="handled"
          // By itself it draws ten screens of rows on either side, while the sheet opens.
          windowSize={5}
          style={styles.list}
          contentContainerStyle={[contentContainerStyle, room]}
          {...list}
        />
      </RowOrderContext>
      {fade}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { flexGrow: 0, flexShrink: 1 },
});
