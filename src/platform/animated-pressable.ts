import { Pressable } from 'react-native';
import Animated from 'react-native-reanimated';

/** A `Pressable` that takes `transitionProperty` and its kin in its style. */
export const AnimatedPressable = Animated.createAnimatedComponent(Pressable);
