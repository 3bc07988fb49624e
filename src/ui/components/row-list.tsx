import { FlashList } from '@shopify/flash-list';
import type { ReactElement } from 'react';
import { RefreshControl } from 'react-native';

import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

export interface RowListProps<Item> {
  items: readonly Item[];
  draw: (item: Item) => ReactElement | null;
  /** Scrolls with the items and is never taken away, so a text box in it keeps its focus. Keep it low. */
  header?: ReactElement;
  refreshing: boolean;
  /** The list was pulled down. */
  onRefresh: () => void;
  /** The room below the last item. */
  bottom?: number;
  testID?: string;
}

/**
 * The long list that fills a screen. Only what is near the window is drawn, and a row that leaves is used again for
 * another item of its kind: state that a row keeps to itself must end when its item changes.
 */
export function RowList<Item extends { key: string; kind: string }>({
  items,
  draw,
  header,
  refreshing,
  onRefresh,
  bottom,
  testID,
}: RowListProps<Item>) {
  const { c } = useTheme();
  return (
    <FlashList
      testID={testID}
      data={items}
      renderItem={({ item }) => draw(item)}
      ListHeaderComponent={header}
      refreshControl={
        <RefreshControl
          refreshing={refreshing}
          onRefresh={onRefresh}
          colors={[c['color-accent']]}
          progressBackgroundColor={c['flyout-solid']}
        />
      }
      keyExtractor={({ key }) => key}
      getItemType={({ kind }) => kind}
      drawDistance={600}
      // What moves to another place must not take the window with it.
      maintainVisibleContentPosition={{ disabled: true }}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      contentContainerStyle={{ paddingBottom: bottom ?? SPACE.xl }}
    />
  );
}
