import type { FlashListRef } from '@shopify/flash-list';
import { FlashList } from '@shopify/flash-list';
import type { ReactElement, Ref, RefObject } from 'react';
import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { afterTwoFrames } from '@/platform/after-two-frames';
import { DRAG_HIDES_KEYBOARD } from '@/platform/typing';
import { InsetError } from '@/ui/components/feedback/errors';
import type { StateItem } from '@/ui/components/feedback/query-states';
import { isStateItem } from '@/ui/components/feedback/query-states';
import { SkeletonRows } from '@/ui/components/feedback/skeleton';
import { useTitleScroll } from '@/ui/components/pages/bar-title';
import type { PullProps } from '@/ui/components/pages/pull-to-refresh';
import { usePullToRefresh } from '@/ui/components/pages/pull-to-refresh';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { SPACE } from '@/ui/theme/tokens';

import { RowCell, RowOrderContext, useRowOrder } from './row-order';

export interface RowListProps<Item> extends PullProps {
  /** `withStates` adds loading, failed and empty. */
  items: readonly (Item | StateItem)[];
  draw: (item: Item) => ReactElement | null;
  /** Scrolls with the items. It is never taken away, so a text box in it keeps its focus. It should not be high. */
  header?: ReactElement;
  /** For an answer without items. */
  empty?: ReactElement;
  onScroll?: () => void;
  /** The room below the last item. By default it clears the system's bar. */
  bottom?: number;
  /**
   * How far beyond the window rows are drawn. Choose little for a list whose rows all change with every typed letter.
   */
  ahead?: number;
  ref?: Ref<FlashListRef<Item | StateItem>>;
  testID?: string;
}

/** Where the list holds on to while its header is in sight, so that news show at the top. */
const TOP = { kind: 'query-top', key: 'query-top' } as const;

/**
 * The long list that fills a screen. Only what is near the window is drawn. A row that leaves is used again for another
 * item of its kind, so a state that a row keeps must end when its item changes.
 */
export function RowList<Item extends { key: string; kind: string }>({
  items,
  draw,
  header,
  empty,
  onScroll,
  bottom,
  ahead = 600,
  onRefresh,
  refreshing,
  ref,
  ...props
}: RowListProps<Item>) {
  const inset = useSafeAreaInsets().bottom;
  const refreshControl = usePullToRefresh({ onRefresh, refreshing });
  const followTitle = useTitleScroll();
  const list = useRef<FlashListRef<Item | StateItem>>(null);
  useImperativeHandle(ref, () => list.current!);
  const { rows, scrolledTo, headerChanged } = useHeldPlace(list, header ? [TOP, ...items] : items);
  const { order, keyOf, rowsMoved } = useRowOrder(rows);
  return (
    <RowOrderContext value={order}>
      <FlashList
        {...props}
        ref={list}
        data={rows}
        renderItem={({ item }) => (isStateItem(item) ? drawState(item, empty) : draw(item))}
        ListHeaderComponent={header && <View onLayout={(event) => headerChanged(event, rowsMoved)}>{header}</View>}
        refreshControl={refreshControl}
        onScroll={({ nativeEvent }) => {
          followTitle(nativeEvent.contentOffset.y);
          scrolledTo(nativeEvent.contentOffset.y);
          onScroll?.();
        }}
        keyExtractor={keyOf}
        getItemType={({ kind }) => kind}
        CellRendererComponent={RowCell}
        drawDistance={ahead}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode={DRAG_HIDES_KEYBOARD}
        contentContainerStyle={{ paddingBottom: bottom ?? inset + SPACE.xl }}
      />
    </RowOrderContext>
  );
}

/**
 * The list holds its rows in their places when other rows change. This does so when the header grows or shrinks above
 * them. Under another screen Android holds nothing in its place: if anything changes there down to the first row in sight,
 * all rows stay as they were until the person is back.
 */
function useHeldPlace<Row extends { key: string }>(list: RefObject<FlashListRef<any> | null>, rows: readonly Row[]) {
  const now = useRef({ offset: 0, height: 0 });
  const [left, setLeft] = useState<{ rows: readonly Row[]; first: number }>();
  const focused = useFocused();
  const leave = useEffectEvent(() => {
    if (now.current.offset > now.current.height) setLeft({ rows, first: list.current!.getFirstVisibleIndex() });
  });
  useEffect(() => {
    // The screen is still on its way back.
    if (focused) afterTwoFrames(() => setLeft(undefined));
    else leave();
  }, [focused]);

  const still = !left || left.rows.slice(0, left.first + 1).every(({ key }, at) => key === rows[at]?.key);
  return {
    rows: still ? rows : left.rows,
    scrolledTo: (offset: number) => void (now.current.offset = offset),
    headerChanged({ nativeEvent }: LayoutChangeEvent, rowsMoved: () => void) {
      const { offset, height } = now.current;
      now.current.height = nativeEvent.layout.height;
      if (height === 0) return;
      if (offset < height) return rowsMoved();
      list.current?.scrollToOffset({ offset: offset + now.current.height - height, animated: false });
    },
  };
}

function drawState(item: StateItem, empty?: ReactElement) {
  switch (item.kind) {
    case 'query-failed':
      return <InsetError error={item.error} />;
    case 'query-loading':
      return <SkeletonRows />;
    case 'query-empty':
      return empty ?? null;
    case 'query-top':
      return null;
  }
}
