import type { ComponentProps, ReactNode } from 'react';
import { useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { Pressable } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { MOTION } from '@/ui/theme/tokens';

import type { HapticKind } from './haptic';
import { haptic as play } from './haptic';
import { arrive } from './motion';

const AnimatedPressable = Animated.createAnimatedComponent(Pressable);

export interface PressProps extends Omit<ComponentProps<typeof Pressable>, 'children' | 'style'> {
  style?: StyleProp<ViewStyle>;
  /** Laid over `style` while the press is held. */
  pressedStyle?: StyleProp<ViewStyle>;
  haptic?: HapticKind;
  /** The size while the press is held; 1 stays still. */
  scale?: number;
  children?: ReactNode | ((state: { pressed: boolean }) => ReactNode);
}

/** Everything that can be tapped. */
export function Press({
  style,
  pressedStyle,
  haptic = 'select',
  scale = MOTION.pressScale,
  onPress,
  onPressIn,
  onPressOut,
  children,
  ...rest
}: PressProps) {
  const [pressed, setPressed] = useState(false);
  const size = useSharedValue(1);
  const sized = useAnimatedStyle(() => ({ transform: [{ scale: size.get() }] }));

  function hold(held: boolean) {
    setPressed(held);
    if (scale !== 1) size.set(withTiming(held ? scale : 1, arrive(MOTION.fast)));
  }

  return (
    <AnimatedPressable
      accessibilityRole="button"
      {...rest}
      style={[style, pressed && pressedStyle, scale !== 1 && sized]}
      onPressIn={(event) => {
        hold(true);
        onPressIn?.(event);
      }}
      onPressOut={(event) => {
        hold(false);
        onPressOut?.(event);
      }}
      onPress={(event) => {
        play(haptic);
        onPress?.(event);
      }}
    >
      {typeof children === 'function' ? children({ pressed }) : children}
    </AnimatedPressable>
  );
}
