import { KeyboardAwareLegendList } from '@legendapp/list/keyboard';
import type { ComponentProps } from 'react';
import { KeyboardController, useKeyboardHandler } from 'react-native-keyboard-controller';
import { useSharedValue } from 'react-native-reanimated';

/**
 * A `LegendList` that makes room for the keyboard. The library does so whenever the keyboard moves. If it is open already
 * when the list comes, the room is made here until then.
 */
export const KeyboardList = ((list: ComponentProps<typeof KeyboardAwareLegendList>) => {
  const room = useSharedValue(Math.max(KeyboardController.state().height - (list.keyboardOffset ?? 0), 0));
  function leaveToLibrary() {
    'worklet';
    room.set(0);
  }
  // The list may come while the keyboard is on its way. Then only the end of that is heard.
  useKeyboardHandler({ onStart: leaveToLibrary, onEnd: leaveToLibrary }, []);
  return <KeyboardAwareLegendList {...list} contentInsetEndAdjustment={room} />;
}) as typeof KeyboardAwareLegendList;

export const SCROLLS_SMOOTHLY = true;
