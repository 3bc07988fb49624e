/** A browser has transitions of its own. */
export { Pressable as AnimatedPressable } from 'react-native';
