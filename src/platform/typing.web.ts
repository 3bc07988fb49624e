import type { TextStyle, ViewProps } from 'react-native';
import { Keyboard } from 'react-native';

export const GROWS_WITH_TEXT = { fieldSizing: 'content' } as TextStyle;

export const KEEPS_FOCUS = { onMouseDown: (press: MouseEvent) => press.preventDefault() } as ViewProps;

/** Here any scrolling would take the focus, as when a box grows with its text, and the next letters would be lost. */
export const DRAG_HIDES_KEYBOARD = 'none';

export const hideKeyboard = () => Keyboard.dismiss();

export const isWriterCutOff = () => false;

/** A browser tells of each press and letter by itself, and React draws in between. */
export const useWhenDrawn = <Act>(act: Act) => act;
