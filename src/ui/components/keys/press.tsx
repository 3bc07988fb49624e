import type { ComponentProps, ReactNode } from 'react';
import { useEffect, useRef, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { Pressable } from 'react-native';

import { AnimatedPressable } from '@/platform/animated-pressable';
import { CHOSEN_KEY } from '@/platform/chosen-key';
import { useReduceMotion } from '@/ui/hooks/use-reduce-motion';
import { transition } from '@/ui/theme/motion';
import { MOTION } from '@/ui/theme/tokens';

import type { HapticKind } from './haptic';
import { haptic as play } from './haptic';
import { noteGone, notePress } from './tap-shield';

const SHRINKS = transition('transform');

export interface PressProps extends Omit<ComponentProps<typeof Pressable>, 'children' | 'style' | 'onLongPress'> {
  /** A screen reader and a switch offer it too. A keyboard only has it where a tap does nothing. */
  onLongPress?: () => void;
  style?: StyleProp<ViewStyle>;
  /** Added to `style` while the press is held. */
  pressedStyle?: StyleProp<ViewStyle>;
  haptic?: HapticKind;
  /** How large it is while the press is held. With 1 it does not change. */
  scale?: number;
  /** It is the chosen one of several keys. A tab says `aria-selected` instead. */
  chosen?: boolean;
  /** A second tap is meant, as on Back, so what comes to lie in its place can be tapped at once. */
  again?: boolean;
  children?: ReactNode | ((state: { pressed: boolean }) => ReactNode);
}

const LONG_PRESS = [{ name: 'longpress' }];

/** Everything that can be tapped. */
export function Press({
  style,
  pressedStyle,
  haptic = 'select',
  scale = MOTION.pressScale,
  chosen,
  again = false,
  testID,
  onPress,
  onLongPress,
  onPressIn,
  onPressOut,
  children,
  ...rest
}: PressProps) {
  const [pressed, setPressed] = useState(false);
  const still = useReduceMotion();
  const self = useRef(null);
  useEffect(() => () => noteGone(self), []);
  // A long list uses a row again for another item, also under a finger. What was touched is meant.
  const now = { testID, onPress, onLongPress };
  const touched = useRef(now);
  const meant = () => (pressed && touched.current.testID !== testID ? touched.current : now);
  // The rows of long lists don't change their size, and so are not animated, which would cost time.
  const Pressed = scale === 1 ? Pressable : AnimatedPressable;
  const size = scale !== 1 && { transform: [{ scale: pressed ? scale : 1 }], ...(!still && SHRINKS) };
  return (
    <Pressed
      accessibilityRole="button"
      {...(chosen !== undefined && { [CHOSEN_KEY]: chosen })}
      accessibilityActions={onLongPress && LONG_PRESS}
      onAccessibilityAction={() => !rest.disabled && onLongPress?.()}
      {...rest}
      testID={testID}
      style={[style, pressed && pressedStyle, size]}
      onPressIn={(event) => {
        touched.current = now;
        setPressed(true);
        onPressIn?.(event);
      }}
      onPressOut={(event) => {
        setPressed(false);
        onPressOut?.(event);
      }}
      onPress={(event) => {
        play(haptic);
        notePress(again ? undefined : self, event);
        const { onPress: act, onLongPress: hold } = meant();
        if (act) act(event);
        // Only a finger presses at a place, and whatever else presses cannot hold.
        else if (event?.nativeEvent && !('pageX' in event.nativeEvent)) hold?.();
      }}
      onLongPress={onLongPress && (() => meant().onLongPress?.())}
    >
      {typeof children === 'function' ? children({ pressed }) : children}
    </Pressed>
  );
}
