import type { ReactNode } from 'react';
import { createContext, useRef } from 'react';
import type { Text } from 'react-native';
import { StyleSheet, View } from 'react-native';
import type { KeyboardAwareScrollViewRef } from 'react-native-keyboard-controller';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { DRAG_HIDES_KEYBOARD } from '@/platform/typing';
import { SPACE } from '@/ui/theme/tokens';

import type { KeyboardFormProps } from './keyboard';
import { KeyboardForm } from './keyboard';
import type { PullProps } from './pull-to-refresh';
import { usePullToRefresh } from './pull-to-refresh';

/** Scrolls the page around to a part of it. */
export const ScrollToContext = createContext<((part: View | Text, animated?: boolean) => void) | undefined>(undefined);

export interface ScrollPageProps extends PullProps {
  children?: ReactNode;
  /** No margins at the sides, for blocks that bring their own. */
  flush?: boolean;
  /** Keeps a key below the fields in sight with them. */
  keyBelow?: boolean;
  onScroll?: KeyboardFormProps['onScroll'];
  /** Scrolling does not put the keyboard away. */
  keepsKeyboard?: boolean;
  testID?: string;
}

/**
 * The scrolling body of a screen: blocks under one another. The field in which somebody types stays above the keyboard.
 */
export function ScrollPage({
  children,
  flush = false,
  keepsKeyboard,
  onRefresh,
  refreshing,
  ...scroll
}: ScrollPageProps) {
  const inset = useSafeAreaInsets().bottom;
  const refreshControl = usePullToRefresh({ onRefresh, refreshing });
  const scroller = useRef<KeyboardAwareScrollViewRef>(null);
  const top = useRef<View>(null);

  function scrollTo(part: View | Text, animated = true) {
    top.current?.measureInWindow((_x, start) =>
      part.measureInWindow((_left, y) => scroller.current?.scrollTo({ y: y - start, animated })),
    );
  }

  return (
    <KeyboardForm
      {...scroll}
      ref={scroller}
      keyboardDismissMode={keepsKeyboard ? 'none' : DRAG_HIDES_KEYBOARD}
      refreshControl={refreshControl}
      contentContainerStyle={[styles.page, !flush && styles.margins, { paddingBottom: inset + SPACE.xl }]}
    >
      <View ref={top} collapsable={false} style={styles.top} />
      <ScrollToContext value={scrollTo}>{children}</ScrollToContext>
    </KeyboardForm>
  );
}

const styles = StyleSheet.create({
  top: { position: 'absolute', top: 0 },
  page: { gap: SPACE.md, paddingTop: SPACE.sm },
  margins: { paddingHorizontal: SPACE.lg },
});
