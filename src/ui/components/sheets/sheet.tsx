import type { ReactNode } from 'react';
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { Modal, Pressable, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';

import { ToastHost } from '@/ui/components/feedback/toast-host';
import { closeToastLayer, openToastLayer } from '@/ui/components/feedback/toasts';
import { IconKey } from '@/ui/components/keys/icon-key';
import { holdTaps, TapShield } from '@/ui/components/keys/tap-shield';
import type { RowsProps } from '@/ui/components/lists/rows';
import { Rows } from '@/ui/components/lists/rows';
import { KeyboardScreen, useBottomInset, useKeyboardLift } from '@/ui/components/pages/keyboard';
import { Line } from '@/ui/components/text/line';
import { Txt } from '@/ui/components/text/txt';
import { useLargeText } from '@/ui/hooks/use-large-text';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { arrive, leave } from '@/ui/theme/motion';
import { COLUMN_MAX, MOTION, RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { useSheetEdge } from './sheet-edge';

export interface SheetProps {
  /** The sheet never changes this itself, but asks for it through `onClose`. */
  open: boolean;
  onClose: () => void;
  /** Without a title there is no head and no close key. */
  title?: string;
  /** More than one for a title that can be read in full nowhere else. */
  titleLines?: number;
  subtitle?: string;
  children?: ReactNode;
  /** What stands beside the close key. */
  action?: ReactNode;
  /** The greatest height, as a share of the window's. */
  maxShare?: number;
  /** False for content that scrolls by itself. */
  scroll?: boolean;
  /** For a sheet with several pages: each starts at its top. */
  page?: string;
  /** Called when the sheet's window is there. From then on a field in it can take the focus. */
  onShown?: () => void;
  /** Called when the sheet has left the screen: the time to open the next one, or to clear what this one has shown. */
  onDismissed?: () => void;
  testID?: string;
}

/** What a screen keeps of each of its sheets. */
export type SheetState = Pick<SheetProps, 'open' | 'onClose'>;

/** Slides up over the dimmed screen to ask, pick or confirm. */
export function Sheet({ onDismissed, ...sheet }: SheetProps) {
  // The sheet stays mounted until it has slid away.
  const [mounted, setMounted] = useState(sheet.open);
  if (sheet.open && !mounted) setMounted(true);

  const dismissed = useEffectEvent(() => onDismissed?.());
  const wasMounted = useRef(false);
  useEffect(() => {
    if (wasMounted.current && !mounted) dismissed();
    wasMounted.current = mounted;
  }, [mounted]);

  return mounted && <MountedSheet {...sheet} onGone={() => setMounted(false)} />;
}

/**
 * A sheet in which somebody writes. If another screen covers it, as after a tap on a notification, it is only hidden.
 * It comes back with the words that its form has kept.
 */
export function WritingSheet(sheet: SheetProps) {
  const focused = useFocused();
  return <Sheet {...sheet} open={sheet.open && focused} />;
}

interface MountedSheetProps extends Omit<SheetProps, 'onDismissed'> {
  /** Called when the sheet is closed and out of sight. */
  onGone: () => void;
}

function MountedSheet({
  open,
  onClose,
  title,
  titleLines = 1,
  subtitle,
  children,
  action,
  maxShare = 0.86,
  scroll = true,
  page,
  onShown,
  testID,
  onGone,
}: MountedSheetProps) {
  const { c, p } = useTheme();
  const { height } = useWindowDimensions();
  const { top } = useSafeAreaInsets();
  const largeText = useLargeText();
  const bottom = useBottomInset(SPACE.md);
  const toastLayer = useToastLayer(open);

  const progress = useSharedValue(0);
  const travel = useSharedValue(height);
  const scrim = useAnimatedStyle(() => ({ opacity: progress.get() }));
  const slide = useAnimatedStyle(() => ({ transform: [{ translateY: (1 - progress.get()) * travel.get() }] }));

  // The sheet belongs to its screen, and would otherwise stay over the next one.
  const focused = useFocused();
  const close = useEffectEvent(onClose);
  useEffect(() => {
    if (open && !focused) close();
  }, [open, focused]);

  // The second tap of a double tap on the key that opened the sheet must not press anything in it.
  useLayoutEffect(holdTaps, []);
  useKeyboardLift();

  const gone = useEffectEvent(onGone);
  useEffect(() => {
    if (open) {
      progress.set(withTiming(1, arrive(MOTION.sheetIn)));
      return;
    }
    // If it is opened again while it slides away, it stays.
    let closing = true;
    const slidAway = () => {
      if (closing) gone();
    };
    progress.set(withTiming(0, leave(MOTION.sheetOut), () => scheduleOnRN(slidAway)));
    return () => {
      closing = false;
    };
  }, [open, progress]);

  return (
    <Modal
      aria-label={title}
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      animationType="none"
      onShow={onShown}
      onRequestClose={onClose}
    >
      {/* A modal is a window of its own, so it needs a gesture root of its own. */}
      <GestureHandlerRootView style={styles.window}>
        <Animated.View style={[StyleSheet.absoluteFill, { backgroundColor: c.scrim }, scrim]} />
        <KeyboardScreen style={[styles.stage, { paddingTop: top + SPACE.md }]}>
          <Pressable
            testID="sheet-scrim"
            accessibilityRole="button"
            accessibilityLabel="Close"
            // It comes first, and the head has a key for the same.
            importantForAccessibility={title ? 'no' : undefined}
            onPress={onClose}
            style={StyleSheet.absoluteFill}
          />
          <Animated.View
            testID={testID}
            onLayout={(event) => travel.set(event.nativeEvent.layout.height + SPACE.xl)}
            style={[
              styles.panel,
              {
                maxHeight: maxShare * height,
                paddingBottom: bottom,
                backgroundColor: c['flyout-solid'],
                borderColor: c['flyout-border'],
                boxShadow: `0 -8px 32px ${p.sh1}`,
              },
              slide,
            ]}
          >
            <View style={[styles.handle, { backgroundColor: c['color-border-strong'] }]} />
            {!!title && (
              <View style={styles.head}>
                <View style={styles.words}>
                  <Txt variant="title" numberOfLines={largeText ? 4 : titleLines} accessibilityRole="header">
                    {title}
                  </Txt>
                  <Line variant="small" tone="muted" numberOfLines={6} text={subtitle} />
                </View>
                {action}
                <IconKey testID="sheet-close" icon="close" label="Close" size={34} kind="glass" onPress={onClose} />
              </View>
            )}
            {scroll ? <Blocks key={page}>{children}</Blocks> : <View style={styles.body}>{children}</View>}
          </Animated.View>
        </KeyboardScreen>
        {toastLayer > 0 && <ToastHost layer={toastLayer} />}
        <TapShield up={!open} />
      </GestureHandlerRootView>
    </Modal>
  );
}

function Blocks({ children }: { children: ReactNode }) {
  const { frame, scroller, room, fade } = useSheetEdge();
  return (
    <View style={frame}>
      <ScrollView
        {...scroller}
        bounces={false}
        keyboardShouldPersistTaps="handled"
        style={styles.body}
        contentContainerStyle={[styles.blocks, room]}
      >
        {children}
      </ScrollView>
      {fade}
    </View>
  );
}

/** Toasts are drawn above a sheet for as long as it is open. */
export function useToastLayer(open: boolean) {
  const [layer, setLayer] = useState(0);
  useEffect(() => {
    if (!open) return;
    const opened = openToastLayer();
    // eslint-disable-next-line react-hooks/set-state-in-effect -- a layer has no number before it is open
    setLayer(opened);
    return () => closeToastLayer(opened);
  }, [open]);
  return layer;
}

/** Rows in a sheet, with a line between each two: they bring their own margins and run to its edges. */
export const SheetRows = (rows: RowsProps) => (
  <View style={styles.rows}>
    <Rows {...rows} />
  </View>
);

const styles = StyleSheet.create({
  window: { flex: 1 },
  stage: { justifyContent: 'flex-end' },
  panel: {
    flexShrink: 1,
    alignSelf: 'center',
    width: '100%',
    maxWidth: COLUMN_MAX,
    borderTopLeftRadius: RADIUS.xxl,
    borderTopRightRadius: RADIUS.xxl,
    borderWidth: StyleSheet.hairlineWidth,
    borderBottomWidth: 0,
  },
  handle: { alignSelf: 'center', width: 36, height: 5, marginVertical: SPACE.sm, borderRadius: RADIUS.pill },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.md,
    paddingHorizontal: SPACE.lg,
    paddingBottom: SPACE.sm,
  },
  words: { flex: 1 },
  body: { flexGrow: 0, flexShrink: 1 },
  blocks: { gap: SPACE.sm, paddingHorizontal: SPACE.lg },
  rows: { marginHorizontal: -SPACE.lg },
});
