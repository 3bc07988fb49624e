import type { ReactNode, Ref } from 'react';
import { useLayoutEffect, useRef } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { StyleSheet } from 'react-native';
import type { KeyboardAwareScrollViewProps, KeyboardAwareScrollViewRef } from 'react-native-keyboard-controller';
import {
  KeyboardAvoidingView,
  KeyboardAwareScrollView,
  KeyboardProvider,
  useKeyboardState,
} from 'react-native-keyboard-controller';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { KEY_HEIGHT } from '@/ui/components/keys/key';
import { holdTaps } from '@/ui/components/keys/tap-shield';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { SPACE } from '@/ui/theme/tokens';

const FIELD_GAP = SPACE.xl;
const ROOM_FOR_KEY = SPACE.xl + SPACE.lg + KEY_HEIGHT.lg;

/** A keyboard takes 300 ms to come up. Whoever taps later has seen it. */
const LIFT_MS = 400;

/** Wraps the whole app, as everything below needs it. */
export function KeyboardRoot({ children }: { children: ReactNode }) {
  return (
    <KeyboardProvider statusBarTranslucent navigationBarTranslucent preserveEdgeToEdge>
      {children}
    </KeyboardProvider>
  );
}

/** Whether a keyboard stands at the lower edge of the window. One that floats counts as none, as it covers nothing there. */
export const useKeyboardUp = () => useKeyboardState(({ height }) => height > 0);

/**
 * The same for what the keyboard lifts as a whole. It holds taps, as a quick second one would meet what lay below the first.
 * Elsewhere the keyboard itself comes to lie there.
 */
export function useKeyboardLift() {
  const focused = useFocused();
  const up = useKeyboardUp();
  const wasUp = useRef(up);
  useLayoutEffect(() => {
    if (up && !wasUp.current && focused) holdTaps(LIFT_MS);
    wasUp.current = up;
  }, [up, focused]);
  return up;
}

/** How much of the window the keyboard covers, the system's bar included. */
export const useKeyboardHeight = () => useKeyboardState(({ height }) => height);

/** The space that a screen leaves at its bottom. The keyboard covers the system's bar, so `min` is enough then. */
export function useBottomInset(min = 0) {
  const { bottom } = useSafeAreaInsets();
  return useKeyboardUp() ? min : Math.max(bottom, min);
}

export interface KeyboardScreenProps {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  /** Further space between the content and the keyboard. */
  offset?: number;
}

/** Keeps its content above the keyboard. */
export function KeyboardScreen({ children, style, offset = 0 }: KeyboardScreenProps) {
  return (
    <KeyboardAvoidingView
      behavior="padding"
      automaticOffset
      keyboardVerticalOffset={offset}
      style={[styles.screen, style]}
    >
      {children}
    </KeyboardAvoidingView>
  );
}

export interface KeyboardFormProps extends KeyboardAwareScrollViewProps {
  /** Keeps a key below the fields in sight with them. */
  keyBelow?: boolean;
  ref?: Ref<KeyboardAwareScrollViewRef>;
}

/** A scroll view that keeps the field in which somebody types above the keyboard. */
export function KeyboardForm({ keyBelow = false, ...scroll }: KeyboardFormProps) {
  return (
    <KeyboardAwareScrollView
      bottomOffset={keyBelow ? ROOM_FOR_KEY : FIELD_GAP}
      keyboardShouldPersistTaps="handled"
      {...scroll}
    />
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
});
