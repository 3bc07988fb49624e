import type { ComponentProps, ReactNode } from 'react';
import { useEffect, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { Pressable } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { CHOSEN_KEY } from '@/platform/chosen-key';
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
  /** The chosen one of several keys. A tab says `aria-selected` instead. */
  chosen?: boolean;
  children?: ReactNode | ((state: { pressed: boolean }) => ReactNode);
}

/** Everything that can be tapped. */
export function Press({
  style,
  pressedStyle,
  haptic = 'select',
  scale = MOTION.pressScale,
  chosen,
  onPress,
  onPressIn,
  onPressOut,
  children,
  ...rest
}: PressProps) {
  const [pressed, setPressed] = useState(false);
  const pressable: PressableProps = {
    accessibilityRole: 'button',
    ...(chosen !== undefined && { [CHOSEN_KEY]: chosen }),
    ...rest,
    style: [style, pressed && pressedStyle],
    onPressIn: (event) => {
      setPressed(true);
      onPressIn?.(event);
    },
    onPressOut: (event) => {
      setPressed(false);
      onPressOut?.(event);
    },
    onPress: (event) => {
      play(haptic);
      onPress?.(event);
    },
    children: typeof children === 'function' ? children({ pressed }) : children,
  };
  // The rows of long lists stay still, and are spared what it takes to animate.
  return scale === 1 ? <Pressable {...pressable} /> : <Shrinking {...pressable} size={pressed ? scale : 1} />;
}

type PressableProps = Omit<ComponentProps<typeof Pressable>, 'style'> & { style: StyleProp<ViewStyle> };

function Shrinking({ size, style, ...pressable }: PressableProps & { size: number }) {
  const shown = useSharedValue(size);
  const sized = useAnimatedStyle(() => ({ transform: [{ scale: shown.get() }] }));
  useEffect(() => shown.set(withTiming(size, arrive(MOTION.fast))), [shown, size]);
  return <AnimatedPressable {...pressable} style={[style, sized]} />;
}
