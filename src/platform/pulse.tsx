import { useEffect } from 'react';
import type { ViewProps } from 'react-native';
import { Animated, Easing, useAnimatedValue } from 'react-native';

export interface Beat {
  /** What each property runs from and to. */
  look: { opacity: [number, number]; scale?: [number, number] };
  ms: number;
  /** Whether it runs back in the same way, or starts anew. */
  back: boolean;
}

export interface PulseProps extends ViewProps {
  beat: Beat;
  beats: boolean;
}

const AWAY = Easing.out(Easing.quad);
const swing = Easing.inOut(Easing.quad);
const THERE_AND_BACK = (time: number) => swing(time < 0.5 ? 2 * time : 2 - 2 * time);

/** A view that pulses for ever. React Native moves it by itself, while Reanimated would lay out the screen each time. */
export function Pulse({ beat, beats, style, ...view }: PulseProps) {
  const { look, ms, back } = beat;
  const at = useAnimatedValue(0);
  useEffect(() => {
    if (!beats) return;
    const timing = { toValue: 1, duration: back ? 2 * ms : ms, easing: back ? THERE_AND_BACK : AWAY };
    const pulse = Animated.loop(Animated.timing(at, { ...timing, useNativeDriver: true }));
    pulse.start();
    return () => pulse.reset();
  }, [at, beats, ms, back]);
  const between = (outputRange: number[] = [1, 1]) => at.interpolate({ inputRange: [0, 1], outputRange });
  const moved = { opacity: between(look.opacity), transform: [{ scale: between(look.scale) }] };
  return <Animated.View {...view} style={[style, moved]} />;
}
