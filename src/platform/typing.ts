// What a phone does by itself around a text box, while a browser has to be told.
import type { TextStyle, ViewProps } from 'react-native';
// eslint-disable-next-line no-restricted-imports -- Only to ask which box has the focus.
import { TextInput } from 'react-native';
import { KeyboardController } from 'react-native-keyboard-controller';

/** For a box of several lines. */
export const GROWS_WITH_TEXT: TextStyle = {};

/** For a view with keys beside a box: pressing them leaves the focus in the box. */
export const KEEPS_FOCUS: ViewProps = {};

/** For a scroller around text boxes: a finger that drags it puts the keyboard away. */
export const DRAG_HIDES_KEYBOARD: 'on-drag' | 'none' = 'on-drag';

/**
 * React Native's own call leaves the keyboard up after a sheet with a field, as it has forgotten which box has the
 * focus.
 */
export const hideKeyboard = () => void KeyboardController.dismiss();

/** Whether the box in which somebody writes has gone, while the keyboard is still there. */
export const isWriterCutOff = () =>
  KeyboardController.isVisible() && !TextInput.State.currentlyFocusedInput()?.isConnected;
