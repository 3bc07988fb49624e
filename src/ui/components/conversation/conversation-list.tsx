// The list of every conversation: a session's log, a chat, its replies. It stands upright, keeps its end in view while
// the reader is there, and keeps their place when they are not.
import type { LegendListRef } from '@legendapp/list/react-native';
import type { ReactElement, ReactNode, Ref } from 'react';
import {
  useDeferredValue,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { KeyboardController, KeyboardGestureArea, KeyboardStickyView } from 'react-native-keyboard-controller';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { KeyboardList } from '@/platform/keyboard-list';
import { Boundary } from '@/ui/components/feedback/boundary';
import { useKeyboardHeight, useKeyboardUp } from '@/ui/components/pages/keyboard';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { useRowHeights } from './conversation-heights';
import { followOnceShorter, isAtNewest, SETTLE_MS, useNewest } from './conversation-newest';
import type { RowKeeper } from './conversation-row';
import { RowKeeperContext, RowKeyContext } from './conversation-row';
import type { ConversationTail } from './conversation-tail';
import { isTail, listRows } from './conversation-tail';

export interface ConversationHandle {
  /** Animate only while nothing is being written, as the animation would miss an end that moves. */
  toNewest(animated?: boolean): void;
  /** The keys of the rows in sight, unless the list follows its end. */
  seenFurtherUp(): string[];
  /**
   * Whether half of the row is above the lower edge, by how far the phone has scrolled. The list may stand still further up,
   * and say that it follows its end.
   */
  hasReached(key: string): boolean;
}

export interface ConversationListProps<Row> {
  /** Oldest first. A row re-renders only when its object changes. */
  rows: readonly Row[];
  /** The key of the row to begin with, instead of the newest one. */
  openAt?: string;
  /** Must stay the same function for as long as the list lives. Whatever else a row needs, it reads by itself. */
  draw: (row: Row) => ReactElement | null;
  /**
   * About how high a row will be, by the same function for as long as the list lives. Where that is right, nothing has to
   * move when the row comes into sight.
   */
  height?: (row: Row) => number | undefined;
  /** What is still being written. It stands under the newest row. */
  tail?: ConversationTail<Row>;
  /** Stands in the place of the list: loading, failed or empty. What is below the list stays. */
  instead?: ReactNode;
  /** Given while there are older rows; called when the top is near. */
  onOlder?: () => void;
  loadingOlder?: boolean;
  onAtNewest?: (atNewest: boolean) => void;
  /** Floats over the lower edge while the reader is not at the newest row. It has its own `alignSelf`. */
  pill?: ReactNode;
  /** What stands under the list, such as the composer. It is kept clear of the keyboard and the system's bar. */
  children?: ReactNode;
  ref?: Ref<ConversationHandle>;
  testID?: string;
}

export function ConversationList<Row extends { key: string; kind: string }>({
  instead,
  pill,
  onAtNewest,
  children,
  testID,
  ...list
}: ConversationListProps<Row>) {
  const [atNewest, setAtNewest] = useState(true);
  function tellAtNewest(now: boolean) {
    setAtNewest(now);
    onAtNewest?.(now);
  }
  return (
    <>
      <Above testID={testID}>{instead || <Rows {...list} onAtNewest={tellAtNewest} />}</Above>
      <Below pill={!atNewest && !instead && pill}>{children}</Below>
    </>
  );
}

/**
 * This part keeps the height of the keyboard free, so that what stands below can move up with it, and never covers the
 * top bar.
 */
function Above({ testID, children }: { testID?: string; children: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  const minHeight = Math.max(useKeyboardHeight() - bottom, 0);
  return (
    <View testID={testID} style={[styles.area, { minHeight }]}>
      <KeyboardGestureArea interpolator="ios" style={styles.area}>
        {children}
      </KeyboardGestureArea>
    </View>
  );
}

/**
 * It rides up with the keyboard, over the rows: then it needs a ground of its own. What finds no room in it is cut off at
 * the top. Over the screen's header it would take the taps meant for that.
 */
function Below({ pill, children }: { pill: ReactNode; children: ReactNode }) {
  const { c } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const backgroundColor = useKeyboardUp() ? c['field-base'] : undefined;
  return (
    <KeyboardStickyView offset={{ opened: bottom }} style={styles.below}>
      <View style={styles.pill}>{pill}</View>
      <View style={[styles.room, { paddingBottom: bottom, backgroundColor }]}>{children}</View>
    </KeyboardStickyView>
  );
}

type RowsProps<Row> = Omit<ConversationListProps<Row>, 'instead' | 'pill' | 'children' | 'testID'>;

function Rows<Row extends { key: string; kind: string }>({
  rows,
  openAt,
  draw,
  height,
  tail,
  onOlder,
  loadingOlder = false,
  onAtNewest,
  ref,
}: RowsProps<Row>) {
  const { c } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const focused = useFocused();
  const [loaded, setLoaded] = useState(false);
  const { list, items, takenKeys, askOlder } = useListed(rows, tail, focused, loaded, onOlder);
  const [start] = useState(() => rows.findIndex(({ key }) => key === openAt));
  const keyOf = ({ key }: { key: string }) => takenKeys.get(key) ?? key;
  const heightOf = useRowHeights<(typeof items)[number]>(list, (item) => (isTail(item) ? undefined : height?.(item)));
  const { keyboardMoves, toNewest, bind, unbind } = useNewest(list, focused, onAtNewest);
  useImperativeHandle(ref, () => ({
    toNewest,
    seenFurtherUp() {
      const { start = 0, end = -1 } = list.current?.getState() ?? {};
      return isAtNewest(list) ? [] : items.slice(start, end + 1).map(({ key }) => key);
    },
    hasReached(key) {
      const state = list.current?.getState();
      const at = items.findIndex((item) => item.key === key);
      if (!state || at < 0) return false;
      const endOf = (index: number) => state.positionAtIndex(index) + state.sizeAtIndex(index);
      const below = SPACE.md + endOf(items.length - 1) - endOf(at);
      return state.distanceFromEnd <= below + state.sizeAtIndex(at) / 2;
    },
  }));

  const drawsMore = useDeferredValue(loaded);
  const [keptKeys, setKeptKeys] = useState<string[]>([]);
  const [keeper] = useState<RowKeeper>(() => ({
    keep(key) {
      setKeptKeys((keys) => [...keys, key]);
      return () => setKeptKeys((keys) => keys.toSpliced(keys.indexOf(key), 1));
    },
    stayInPlace() {
      unbind();
      list.current?.cancelScroll();
      // A row that takes long to draw would open after the list has begun to follow its end again.
      list.current?.anchorVisibleContent();
    },
    followAgain() {
      const { isFollowingEnd, isAtEnd } = list.current?.getState() ?? {};
      if (isFollowingEnd) return;
      // A list that fits on the screen does not get shorter.
      if (isAtEnd) return void list.current?.scrollToEnd({ animated: false });
      // Held in place, the list stays at its end while an agent writes on, but would never follow it again by itself.
      list.current?.anchorVisibleContent();
      followOnceShorter(list);
    },
  }));

  return (
    <RowKeeperContext value={keeper}>
      <KeyboardList
        ref={list}
        data={items}
        renderItem={({ item }) => (
          <RowKeyContext value={keyOf(item)}>
            <View testID={`log-row-${item.key}`}>
              <Boundary shows={item}>{isTail(item) ? item.view : <Drawn row={item} draw={draw} />}</Boundary>
            </View>
          </RowKeyContext>
        )}
        keyExtractor={keyOf}
        getFixedItemSize={heightOf}
        getItemType={({ kind }) => kind}
        ListHeaderComponent={
          // As high without the spinner as with it, so that nothing moves when it comes.
          <View style={styles.top}>
            {loadingOlder && <ActivityIndicator accessibilityLabel="Loading" color={c['color-faint']} />}
          </View>
        }
        onUserScroll={unbind}
        onStartReached={onOlder && askOlder}
        onStartReachedThreshold={2}
        alwaysRender={{ keys: keptKeys }}
        initialScrollAtEnd={start < 0}
        initialScrollIndex={start < 0 ? undefined : start}
        alignItemsAtEnd
        // What stands below may shrink and grow again under another screen, which moves the end out of sight. When this is
        // turned on again, the list goes back to the end if the reader was there. It is off while the keyboard moves, too: that
        // takes the list along, which would hop if it held on to its end as well.
        maintainScrollAtEnd={focused && !keyboardMoves}
        // With the default, a reader who has scrolled up a little would be pulled back to the end.
        maintainScrollAtEndThreshold={0.05}
        maintainVisibleContentPosition
        // A row's state, such as a half-typed secret, must never pass to another row.
        recycleItems={false}
        estimatedItemSize={120}
        // For the first frame only what is in sight is drawn.
        drawDistance={drawsMore ? 400 : 0}
        // The list heeds another distance only with this.
        dataVersion={Number(drawsMore)}
        onLoad={() => {
          setLoaded(true);
          // The keyboard may have begun to move before the list was there.
          if (start < 0 && KeyboardController.isVisible()) bind();
        }}
        keyboardOffset={bottom}
        // By default the keyboard pushes away what somebody reads further up.
        keyboardLiftBehavior="whenAtEnd"
        keyboardDismissMode="interactive"
        keyboardShouldPersistTaps="handled"
        style={styles.area}
        contentContainerStyle={styles.content}
      />
    </RowKeeperContext>
  );
}

/**
 * What the list holds, and how older rows come to it. Under another screen it keeps its rows as they were, and so it does
 * until it is ready. If rows come one by one while the list is on its first way to the end, it stops at one that is no
 * longer the last.
 */
function useListed<Row extends { key: string; kind: string }>(
  rows: readonly Row[],
  tail: ConversationTail<Row> | undefined,
  focused: boolean,
  ready: boolean,
  onOlder?: () => void,
) {
  const list = useRef<LegendListRef>(null);
  const [listed, setListed] = useState(() => listRows(rows, tail));
  const takes = focused && (ready || listed.rows.length === 0);
  const isNew = takes && (listed.rows !== rows || listed.tail !== tail);
  const comeInFront = isNew && listed.rows.length > 0 && rows.length > listed.rows.length && rows[0] !== listed.rows[0];
  const take = () => setListed(listRows(rows, tail, listed));
  // During the render and not in an effect: a flood of rows would end in "Maximum update depth exceeded".
  if (isNew && !comeInFront) take();

  // The list holds what the reader sees for a third of a second. Measuring older rows may take longer, so it is held for
  // them here.
  const takeOlder = useEffectEvent(take);
  useLayoutEffect(() => {
    const shown = list.current;
    if (!comeInFront || !shown) return;
    if (!shown.getState().isFollowingEnd) shown.anchorVisibleContent();
    takeOlder();
  }, [comeInFront, rows]);

  // One function for all time: another would re-render the whole list. It waits for the list to finish, which may ask
  // again while it takes the rows in: otherwise React gives up with "Maximum update depth exceeded".
  const older = useRef(onOlder);
  useLayoutEffect(() => void (older.current = onOlder));
  const [askOlder] = useState(() => () => void setTimeout(() => older.current?.()));

  // The list says when the top comes near, but not that it is still near after older rows have come.
  const askIfNearTop = useEffectEvent(() => {
    if (focused && list.current?.getState().isNearStart) onOlder?.();
  });
  const first = listed.rows[0];
  useEffect(() => {
    const timer = setTimeout(askIfNearTop, SETTLE_MS);
    return () => clearTimeout(timer);
  }, [first]);
  return { list, ...listed, askOlder };
}

/** Calls `draw` inside the row's boundary. */
const Drawn = <Row,>({ row, draw }: { row: Row; draw: (row: Row) => ReactElement | null }) => draw(row);

const styles = StyleSheet.create({
  area: { flex: 1 },
  below: { flexShrink: 1 },
  top: { alignItems: 'center', justifyContent: 'center', height: 36 },
  content: { paddingBottom: SPACE.md },
  room: { flexShrink: 1, justifyContent: 'flex-end', overflow: 'hidden' },
  pill: {
    position: 'absolute',
    right: SPACE.md,
    bottom: '100%',
    left: SPACE.md,
    paddingBottom: SPACE.sm,
    pointerEvents: 'box-none',
  },
});
