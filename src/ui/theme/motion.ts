// How things move. With reduced motion in the phone's settings they go straight to their end.
import { Easing, FadeIn, FadeOut, ReduceMotion } from 'react-native-reanimated';

import { MOTION } from './tokens';

const reduceMotion = ReduceMotion.System;

const OUT = [0.2, 0, 0, 1] as const;
const EASE_OUT = Easing.bezier(...OUT);
const EASE_IN = Easing.bezier(0.4, 0, 1, 1);

/** How things arrive and leave. No functions make these: a gesture runs on another thread, and could not call them. */
export const ARRIVE = { duration: MOTION.base, easing: EASE_OUT, reduceMotion };
export const LEAVE = { duration: MOTION.fast, easing: EASE_IN, reduceMotion };

/**
 * The movement of `ARRIVE` as a style: whenever the style gives the property a new value, the platform moves it there.
 */
export const transition = (property: 'transform', duration: number = MOTION.fast) => ({
  transition: `${property} ${duration}ms cubic-bezier(${OUT.join(', ')})`,
});

export const fadeIn = (duration: number = MOTION.fast) =>
  FadeIn.duration(duration).easing(EASE_OUT).reduceMotion(reduceMotion);
export const fadeOut = (duration: number = MOTION.fast) =>
  FadeOut.duration(duration).easing(EASE_IN).reduceMotion(reduceMotion);
