// How things move. With reduced motion in the phone's settings they go straight to their end.
import { Easing, FadeIn, FadeOut, ReduceMotion } from 'react-native-reanimated';

import { MOTION } from '@/ui/theme/tokens';

const reduceMotion = ReduceMotion.System;

const OUT = [0.2, 0, 0, 1] as const;

/** For what arrives. */
export const EASE_OUT = Easing.bezier(...OUT);
/** For what leaves. */
export const EASE_IN = Easing.bezier(0.4, 0, 1, 1);

export const arrive = (duration: number = MOTION.base) => ({ duration, easing: EASE_OUT, reduceMotion });
export const leave = (duration: number = MOTION.fast) => ({ duration, easing: EASE_IN, reduceMotion });

/** The way of `arrive` in a style: the platform moves the property whenever the style gives it another value. */
export const transition = (property: 'transform', duration: number = MOTION.fast) => ({
  transition: `${property} ${duration}ms cubic-bezier(${OUT.join(', ')})`,
});

export const fadeIn = (duration: number = MOTION.fast) =>
  FadeIn.duration(duration).easing(EASE_OUT).reduceMotion(reduceMotion);
export const fadeOut = (duration: number = MOTION.fast) =>
  FadeOut.duration(duration).easing(EASE_IN).reduceMotion(reduceMotion);
