import type { FlashListRef } from '@shopify/flash-list';
import { FlashList } from '@shopify/flash-list';
import type { ComponentProps, ReactElement, Ref, RefObject } from 'react';
import { createContext, useContext, useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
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

export interface RowListProps<Item> extends PullProps {
  /** `withStates` adds loading, failed and empty. */
  items: readonly (Item | StateItem)[];
  draw: (item: Item) => ReactElement | null;
  /** Scrolls with the items. It is never taken away, so a text box in it keeps its focus. It should not be high. */
  header?: ReactElement;
  /** For an answer without items. */
  empty?: ReactElement;
  /** Called near the end, when it is time to ask for the next page. */
  onEndReached?: () => void;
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

const REACTION_MS = 300;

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
  const { order, keyOf } = useOrder(rows);
  return (
    <Order value={order}>
      <FlashList
        {...props}
        ref={list}
        data={rows}
        renderItem={({ item }) => (isStateItem(item) ? drawState(item, empty) : draw(item))}
        ListHeaderComponent={header && <View onLayout={headerChanged}>{header}</View>}
        refreshControl={refreshControl}
        onScroll={({ nativeEvent }) => {
          followTitle(nativeEvent.contentOffset.y);
          scrolledTo(nativeEvent.contentOffset.y);
          onScroll?.();
        }}
        keyExtractor={keyOf}
        getItemType={({ kind }) => kind}
        CellRendererComponent={Cell}
        drawDistance={ahead}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode={DRAG_HIDES_KEYBOARD}
        contentContainerStyle={{ paddingBottom: bottom ?? inset + SPACE.xl }}
      />
    </Order>
  );
}

/**
 * The list holds its rows in their places when other rows change. This does so when the header grows or shrinks above
 * them. Under another screen Android holds nothing in its place: if the first row in sight would move there, all rows stay
 * as they were until the person is back.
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

  return {
    rows: left && left.rows[left.first]?.key !== rows[left.first]?.key ? left.rows : rows,
    scrolledTo: (offset: number) => void (now.current.offset = offset),
    headerChanged({ nativeEvent }: LayoutChangeEvent) {
      const { offset, height } = now.current;
      now.current.height = nativeEvent.layout.height;
      if (height === 0 || offset < height) return;
      list.current?.scrollToOffset({ offset: offset + now.current.height - height, animated: false });
    },
  };
}

/** What stood in the list a moment ago, and what stands there now. */
const Order = createContext<Record<'before' | 'now', readonly { key: string; kind: string }[]>>({
  before: [],
  now: [],
});

/** Where another row lies than a moment ago, it takes no taps: the finger may be on its way to the one that was there. */
function Cell({ index, style, ...cell }: ComponentProps<typeof View> & { index: number }) {
  const { before, now } = useContext(Order);
  const was = before[index];
  const still = !was || isStateItem(was) || was.key === now[index]?.key;
  return <View {...cell} style={[style, { pointerEvents: still ? 'auto' : 'none' }]} />;
}

/**
 * The list holds the first row in sight in its place. It would follow one that goes to another place, so that row, whose
 * neighbours are both new, gets another key.
 */
function useOrder(rows: readonly { key: string; kind: string }[]) {
  const [last, setLast] = useState({ rows, moves: new Map<string, number>() });
  if (last.rows.length !== rows.length || last.rows.some(({ key }, place) => key !== rows[place]?.key)) {
    const places = new Map(last.rows.map(({ key }, place) => [key, place]));
    const moves = new Map(last.moves);
    rows.forEach(({ key }, at) => {
      const place = places.get(key);
      const isNew = (by: number) => place !== undefined && last.rows[place + by]?.key !== rows[at + by]?.key;
      if (isNew(-1) && isNew(1)) moves.set(key, (moves.get(key) ?? 0) + 1);
    });
    setLast({ rows, moves });
  }
  const [before, setBefore] = useState(rows);
  // Each order has its own timer, never cleared: else rows that lie still again take no taps while others keep changing.
  useEffect(() => void setTimeout(setBefore, REACTION_MS, last.rows), [last.rows]);
  return {
    order: { before, now: last.rows },
    keyOf: ({ key }: { key: string }) => `${key} ${last.moves.get(key) ?? 0}`,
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
