import { KeyboardAwareLegendList } from '@legendapp/list/keyboard';
import type { ComponentProps } from 'react';
import { useKeyboardHandler, useReanimatedKeyboardAnimation } from 'react-native-keyboard-controller';
import { useDerivedValue, useSharedValue } from 'react-native-reanimated';

/**
 * A `LegendList` that makes room for the keyboard. The library does so whenever it hears the keyboard move. If the keyboard
 * is open already when the list comes, or just closing, the room is made here until then.
 */
export const KeyboardList = ((list: ComponentProps<typeof KeyboardAwareLegendList>) => {
  const { height } = useReanimatedKeyboardAnimation();
  const isHeard = useSharedValue(false);
  function leaveToLibrary() {
    'worklet';
    isHeard.set(true);
  }
  useKeyboardHandler({ onStart: leaveToLibrary, onMove: leaveToLibrary, onEnd: leaveToLibrary }, []);
  const { keyboardOffset = 0 } = list;
  const room = useDerivedValue(() => (isHeard.get() ? 0 : Math.max(-height.get() - keyboardOffset, 0)));
  return <KeyboardAwareLegendList {...list} contentInsetEndAdjustment={room} />;
}) as typeof KeyboardAwareLegendList;

export const SCROLLS_SMOOTHLY = true;
