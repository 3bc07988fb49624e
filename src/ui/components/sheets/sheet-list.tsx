import type { FlatListProps } from 'react-native';
import { FlatList, StyleSheet, View } from 'react-native';

import { useSheetEdge } from './sheet-edge';

/**
 * A long list in a sheet that has `scroll` off. It is no `RowList`, which fills its parent, while a sheet is only as high
 * as what it holds.
 */
export function SheetList<Item>({ contentContainerStyle, ...list }: FlatListProps<Item>) {
  const { frame, scroller, room, fade } = useSheetEdge();
  return (
    <View style={frame}>
      <FlatList
        {...scroller}
        keyboardShouldPersistTaps="handled"
        // By itself it draws ten screens of rows on either side, while the sheet opens.
        windowSize={5}
        style={styles.list}
        contentContainerStyle={[contentContainerStyle, room]}
        {...list}
      />
      {fade}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { flexGrow: 0, flexShrink: 1 },
});
