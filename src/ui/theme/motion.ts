// How things move. With reduced motion in the phone's settings they go straight to their end.
import { Easing, FadeIn, FadeOut, ReduceMotion } from 'react-native-reanimated';

import { MOTION } from './tokens';

const reduceMotion = ReduceMotion.System;

const OUT = [0.2, 0, 0, 1] as const;

/** The curve for things that arrive. */
export const EASE_OUT = Easing.bezier(...OUT);
/** The curve for things that leave. */
export const EASE_IN = Easing.bezier(0.4, 0, 1, 1);

export const arrive = (duration: number = MOTION.base) => ({ duration, easing: EASE_OUT, reduceMotion });
export const leave = (duration: number = MOTION.fast) => ({ duration, easing: EASE_IN, reduceMotion });

/**
 * The movement of `arrive` as a style: whenever the style gives the property a new value, the platform moves it there.
 */
export const transition = (property: 'transform', duration: number = MOTION.fast) => ({
  transition: `${property} ${duration}ms cubic-bezier(${OUT.join(', ')})`,
});

export const fadeIn = (duration: number = MOTION.fast) =>
  FadeIn.duration(duration).easing(EASE_OUT).reduceMotion(reduceMotion);
export const fadeOut = (duration: number = MOTION.fast) =>
  FadeOut.duration(duration).easing(EASE_IN).reduceMotion(reduceMotion);
